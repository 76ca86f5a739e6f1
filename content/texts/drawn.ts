export const texts = {
  // What a drawn hero is good for, on the card: up to seven letters, or how much power.
  1013040: '上阵 战力+{0}',
  1018773: '接任{0} 战力+{1}',
  1013042: '可换成魂玉',
  1018200: '替谁上阵都不划算，',
  1013043: '可换{0}将魂',
  // As long as there is no furnace yet.
  1018533: '留给炼炉',
  1018422: '炼炉开门后可换{0}将魂，用来换神将',
  1013044: '克制{0}',
  1013045: '助{0}突破',
  1013048: '助{0}觉醒',
  // Who joins as soon as a stage opens another place.
  1015200: '再过{0}关可上阵',
  // Who helps against a foe further on.
  1018870: '再过{0}关用得上',
  // Until then he can stand in for somebody.
  1018423: '先替{0}上阵',
  1018620: '先替 战力+{0}，再过{1}关有空位',
  // Those of the deal whom nobody will miss.
  1013046: '{0}位换{1}将魂',
  1013047: '已换将魂',
  // Behind the souls: what they lead to.
  1016803: '，再攒{0}换{1}',
  1016804: '，够换{0}',
  1016805: '去换神将碎片',
};
