export const texts = {
  // Notes on the card of a drawn hero: the hero's use in up to seven letters, or the power that the team gains.
  1013040: '上阵 战力+{0}',
  1018773: '接任{0} 战力+{1}',
  1013042: '可换成魂玉',
  1013043: '可换{0}将魂',
  // A new hero without a use now: the strength, in four letters.
  1013360: '擅长{0}',
  1013361: '擅长{0}，缺这一手时请来上阵',
  // For spare heroes, while the awakening or the furnace is still closed.
  1013362: '留着助觉醒',
  1013363: '日后助{0}觉醒',
  1018533: '留给炼炉',
  1018422: '再过{0}关炼炉开门，可换{1}将魂',
  1013044: '克制{0}',
  1013045: '助{0}突破',
  1013048: '助{0}觉醒',
  // A hero for a place that a later stage opens.
  1015200: '再过{0}关可上阵',
  // A hero who helps against an opponent on a later stage.
  1018870: '再过{0}关用得上',
  1019272: '再过{0}关，对付{1}用得上',
  // When the player has come to that stage.
  1019273: '{0}对付得了{1}',
  // A hero who is about as strong as one of the line-up. Growth passes on, so players can take the one they like better.
  1019270: '与{0}相当',
  1019271: '与{0}相当，喜欢就换上阵',
  1019274: '略胜{0}',
  1019275: '略胜{0}，喜欢就换上阵',
  1019276: '觉醒一重就与{0}相当，也可化作魂玉',
  // Until that place opens, the hero can replace another one.
  1018423: '先替{0}上阵',
  1018620: '先替 战力+{0}，再过{1}关有空位',
  // Drawn heroes that the player doesn't need and exchanges for souls.
  1013046: '{0}位换{1}将魂',
  1013047: '已换将魂',
  // Added behind the number of souls: what they are good for.
  1016803: '，再攒{0}换{1}',
  1016804: '，够换{0}',
  1016805: '去换神将碎片',
};
