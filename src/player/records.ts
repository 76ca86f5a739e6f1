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
const OfDay = {
  pointsExchange: 'isTrue',
  openingRankings: 'isTrue2',
  rechargeSteps: 'isTrue5',
  timedEvents: 'isTrue6',
  surprisePacks: 'isTrue7',
  packsOfDay: 'isTrue8',
  timedSale: 'isTrue9',
  timedDiscount: 'isTrue10',
  cards: 'isTrue11',
  summer: 'isTrue12',
  bargainOfDay: 'isTrue13',
  climbing: 'isTrue14',
  eggs: 'isTrue15',
  levelPacks: 'isTrue16',
  treasureSale: 'isTrue17',
  supplies: 'isTrue18',
  moreCards: 'isTrue19',
  timedTreasures: 'isTrue20',
  mysteryHeroes: 'isTrue21',
  wishingTree: 'isTrue22',
  yearBeast: 'isTrue23',
} as const;
/** With those that each login sets. */
export const MarksOfDay = { ...OfDay, dailyPacks: 'isTrue1', openingSale: 'isTrue4' } as const;
export const dailyMarks = Object.fromEntries(Object.values(OfDay).map((mark) => [mark, false])) as Record<
  (typeof OfDay)[keyof typeof OfDay],
  boolean
>;

/** The stage that has beaten the player last, and why. */
export const defeat = {
  /** The power that beats its boss; 0 while there is none. */
  enough: 0,
  /** The hero of the line-up who did too little in that fight: see `callingOf`; 0 for nobody. */
  lacking: 0,
  /** Percent of the foes' health that was left after it. */
  foesLeft: 100,
  /** How often that boss has beaten line-ups in the wrong order; 0 again once the right one was tried. */
  fooled: 0,
  /** The line-up was made for a boss who is beaten, and the usual one waits. */
  missesUsual: false,
};

/** Who begins the campaign's fights. */
export const fights = {
  /** Its bosses are fought without being asked. */
  autoFight: false,
  /** Whether automatic fights rest, while the player is elsewhere or hears of something new. */
  heldFights: false,
  /** The player has ended them, and begins each fight. */
  fightsByHand: false,
  /** The tutorial has the screen: the next fight doesn't begin by itself. */
  guidePanelBol: false,
};

/** No part of the player: what one window leaves for the next. */
export const betweenWindows = {
  /** The hero that the windows of heroes and equipment show, and the place where it stands. */
  selectPid: 0,
  curTeamPos: 0,
  /** A way leads to this hero: the window that opens next begins with it. */
  soughtHero: 0,
  /** Whether a hero is being chosen for this place of the window of heroes. */
  ChooseRoleBol: false,
  ChooseRolePos: 0,
  /** The next look at the hero shows that it has grown. */
  isUp: false,
  /** Slot of equipment that has just changed, from 1; 0 once it was shown. */
  curUpType: 0,
  /** Height at which growth is shown. */
  effPosy: 0,
  /** Where a lost fight leads: 1 heroes, 2 equipment, 3 recruitment; 0 back to where it came from. */
  pveBol: 0,
  /** The stage that the last fight was for. */
  dungeonId1: 0,
};

/** Counters that go up when what they stand for has changed; the screens look again then. */
export const counters = {
  /** Heroes or line-up: the lists are anew before anybody hears of it. */
  update: 0,
  /** Red dots of heroes and bag. */
  noteChange: 0,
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
