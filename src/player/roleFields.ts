// Fields that `RoleData` begins with. Screens watch each of them.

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
 * Each mark lights the red dot of a feature until the player has opened that feature today. The first visit of a day
 * sets all marks. The feature removes its own mark, also when its event has ended.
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
/** The marks above, and two that each login sets. */
export const MarksOfDay = { ...OfDay, dailyPacks: 'isTrue1', openingSale: 'isTrue4' } as const;
export const dailyMarks = Object.fromEntries(Object.values(OfDay).map((mark) => [mark, false])) as Record<
  (typeof OfDay)[keyof typeof OfDay],
  boolean
>;

/** How fights of the campaign begin. */
export const fights = {
  /** Whether fights begin by themselves. */
  autoFight: false,
  /** Whether a lesson of the tutorial is shown. Then the next fight doesn't begin by itself. */
  guidePanelBol: false,
};

/** What one window remembers for the next. The server knows nothing of it. */
export const betweenWindows = {
  /** The hero whom the windows of heroes and equipment show, and the place of that hero. */
  selectPid: 0,
  curTeamPos: 0,
  /** Whether the player is choosing a hero for the place `ChooseRolePos` of the heroes' window. */
  ChooseRoleBol: false,
  ChooseRolePos: 0,
  /** Whether the window still has to show that the hero has grown. */
  isUp: false,
  /** The slot of equipment that has just changed, from 1. It is 0 again once the window has shown that. */
  curUpType: 0,
  /** The y at which effects of growth are shown. */
  effPosy: 0,
  /**
   * Where the player goes after a lost fight: 1 heroes, 2 equipment, 3 recruitment, 0 back to where the fight began.
   */
  pveBol: 0,
  /** The stage of the last fight. */
  dungeonId1: 0,
};

/** Counters that go up when something has changed. Screens watch them. */
export const counters = {
  /** Heroes or the line-up. The lists of the line-up are updated before anybody hears of it. */
  update: 0,
  /** Red dots of heroes and bag. */
  noteChange: 0,
  /** A new day has begun. */
  updateInfo: 0,
  /** A hero has grown, and the window shows it. */
  effupdate: 0,
  /** A try for a star has added points, but no star. */
  starChange: 0,
  /** A piece was put into the slot `curUpType`. */
  curUpTypeChange: 0,
  quickChange: 0,
  guajtimeUpdate: 0,
};
