// What the player's record begins with: screens watch each of these fields.

/** Amounts of the plain resources, named by their codings in the goods table. */
export const currencies = {
  gold: 0,
  copper: 0,
  hero_exp: 0,
  hero_soul: 0,
  iron: 0,
  arrow: 0,
  renown: 0,
  lord_points: 0,
  gm_exp: 0,
  hero_point: 0,
  gongxun: 0,
  star_point: 0,
  stardust: 0,
  active: 0,
  achieve: 0,
  ms_medal: 0,
  dragon_coin: 0,
  recharge_amount: 0,
  friendly: 0,
  xingbi: 0,
  hd_xuyuan: 0,
  hd_paozhang1: 0,
  hd_paozhang2: 0,
  hd_paozhang3: 0,
  hd_shenchong: 0,
  hd_shenqi: 0,
};

/**
 * Marks of the day: a feature shows its red dot until the player has opened it today. The first look at a day sets them
 * all, and the feature takes back its own, also when what it is for has ended.
 */
export const dailyMarks = {
  /** Activity hub: the exchange of points. */
  isTrue: false,
  /** Rankings of the game server's first days. */
  isTrue2: false,
  /** Timed activities: steps of what was recharged. */
  isTrue5: false,
  /** Timed activities: any tab of the window. */
  isTrue6: false,
  /** Activity hub: surprise packs. */
  isTrue7: false,
  /** Timed activities: packs of the day. */
  isTrue8: false,
  /** Timed activities: the timed sale. */
  isTrue9: false,
  /** Timed activities: the timed discount. */
  isTrue10: false,
  /** Timed activities: a card of ten. */
  isTrue11: false,
  /** The summer event. */
  isTrue12: false,
  /** Timed activities: the bargain of the day. */
  isTrue13: false,
  /** The climbing event. */
  isTrue14: false,
  /** Timed activities: merry eggs. */
  isTrue15: false,
  /** Activity hub: level packs. */
  isTrue16: false,
  /** Mystery shop: treasures. */
  isTrue17: false,
  /** Timed activities: timed supplies. */
  isTrue18: false,
  /** Timed activities: a card of ten, in its second game. */
  isTrue19: false,
  /** Timed activities: timed treasures. */
  isTrue20: false,
  /** Mystery shop: heroes. */
  isTrue21: false,
  /** Timed activities: the wishing tree. */
  isTrue22: false,
  /** The New Year beast. */
  isTrue23: false,
};

/** Counters that go up when what they stand for has changed; the screens look again then. */
export const counters = {
  /** Heroes or line-up: the lists are anew before anybody hears of it. */
  update: 0,
  /** Red dots of heroes and bag. */
  noteChange: 0,
  /** Red dots of the main screen. */
  noteChange1: 0,
  /** The day. */
  updateInfo: 0,
  /** A hero has grown: shows it. */
  effupdate: 0,
  /** A try for a star has brought points only. */
  starChange: 0,
  /** The piece of equipment in the slot `curUpType`. */
  curUpTypeChange: 0,
  quickChange: 0,
  guajtimeUpdate: 0,
  autoUpdate: 0,
};
