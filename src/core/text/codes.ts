/**
 * Codes of the messages that players see in toasts. The server refuses requests with them, and the client shows the
 * same messages before it asks. A code that only one file uses is defined in that file.
 */
export const Codes = {
  /** The body of the request has the wrong form. */
  malformed: 1,
  /** No feature answers this request. */
  unknown: 2,
  /** The connection has no login, or its session is over. */
  signedOut: 3,
  /** The server itself has failed. Its log says why. */
  broken: 4,
  /** The thing that the request names doesn't exist, or belongs to another player. */
  missing: 5,
  /** The request asks for more at once than the server allows. */
  tooMany: 6,
  /** Something has changed since the player agreed to it. The client then reads its window again. */
  changed: 7,
  /** Only the person who runs the server may use the tester's console. */
  hostOnly: 8,
  /** The chosen game server is closed. */
  closed: 100149 /* 服务器维护中 */,

  // Messages that fit any feature.
  noAttempts: 100003 /* 今日次数已用完 */,
  noSweeps: 100125 /* 今日次数已用完，… */,
  level: 100206 /* 主公等级还不够，… */,
  order: 100207 /* 先打通前面的关卡 */,
  unbeaten: 100006 /* 先打赢第一层，才… */,
  claimed: 100251 /* 这份奖励已经领过… */,
  rewardTaken: 100342 /* 这份奖励已经领过… */,
  nothingChosen: 100212 /* 请选择奖励 */,
  nameTooLong: 1001 /* 名字太长了 */,
  unfitWords: 100188 /* 内容含有不合适的… */,
  bought: 100155 /* 购买成功！ */,
  saved: 100241 /* 已保存 */,

  // Too little of something. Resources that players know by name have codes of their own: see `shortages`.
  short: 13610 /* 材料不足 */,
  /** Too little of a material that isn't a plain resource. */
  noMaterial: 1358 /* 材料不足 */,
  /** The client offers gold instead of showing a toast. */
  noGold: 1352 /* 元宝不足 */,
  /** Too little gold. This shows a toast without an offer. */
  needsGold: 100120 /* 元宝不足 */,
  /** Too little gold for something cheap. This shows a toast without an offer. */
  tooDear: 100105 /* 元宝不足 */,
  noCopper: 100124 /* 铜币不足 */,
  noHeroSoul: 100121 /* 将魂不足 */,
  noIron: 100122 /* 玄铁不足 */,
  noArrows: 100165 /* 箭矢不足 */,
  noHeroPoints: 100166 /* 招募积分不足 */,
  noStarPoints: 100167 /* 星象积分不足 */,
  noRenown: 100168 /* 声望不足 */,
  noMedals: 100169 /* 藏宝徽章不足 */,
  noDragonCoins: 100170 /* 龙纹币不足 */,
  noDevotion: 100194 /* 贡献不足 */,
  noWorkPoints: 100193 /* 工分不足 */,
  noFriendPoints: 100257 /* 友情点不足 */,
  noLots: 100218 /* 福签不足 */,
  noEventGoods: 100267 /* 活动道具不足 */,
  noDraws: 100224 /* 道具不够抽这么多… */,
  noStamina: 100161 /* 体力不足 */,
  noBlueprints: 100197 /* 图纸或材料不足 */,
  noPieces: 100183 /* 没有可以合成的碎… */,
  noJades: 100132 /* 魂玉不足 */,
  noCopies: 100219 /* 没有未培养过的同… */,

  // Heroes, and what grows with them.
  noCard: 1357 /* 没有可以消耗的英… */,
  lordLevel: 100301 /* 主公等级不足，过… */,
  /** The hero or thing can't grow any further. */
  highest: 100303 /* 已经提升到顶了 */,
  fewAdvances: 100136 /* 英雄的突破阶数还… */,
  petTooYoung: 100173 /* 灵宠等级不足 */,
  beastTooYoung: 100210 /* 圣兽的等级还不够… */,
  tooManyLocks: 100179 /* 至少要留一个技能… */,
  notUsable: 100310 /* 这件道具不能直接… */,
  wellKnown: 100113 /* 亲密度已满，快邀… */,
  hardlyKnown: 100114 /* 还不熟，先请英雄… */,
  frontFull: 100000 /* 上阵的位置已满 */,
  lastInFront: 100143 /* 至少要有一位英雄… */,
  /** Only one hero of each kind can join the line-up. */
  sameKind: 100305 /* 同名英雄已在阵中 */,
  onGuard: 100306 /* 这位英雄正在驻守… */,

  // Fights.
  /** The lord has just used a skill. */
  casting: 100001 /* 主公的技能正在施… */,
  noEnergy: 100002 /* 主公的能量不足 */,
  /** In fights between players, lords use their skills automatically. */
  castsAlone: 100123 /* 这场战斗会自动施… */,
  /** Another fight isn't over yet. */
  fighting: 100321 /* 这一战还没有打完 */,
  fightOver: 1105 /* 战斗已经结束 */,
  campaignDone: 1759 /* 征程已经走到尽头… */,
  resting: 1757 /* 刚刚一战，先休整… */,
  bossAway: 100102 /* 世界首领还没有来 */,
  bossFallen: 100343 /* 首领刚刚倒下 */,
  bossTooStrong: 100345 /* 它远远望见你，已… */,
  noBossAttempts: 100104 /* 没有挑战次数了 */,
  cheered: 100103 /* 士气已经高涨到顶… */,

  // Boats, the garden, towns, mines and the hunt.
  /** A boat or a mine will be done too soon to be made faster. */
  soonDone: 1555 /* 很快就好了，不用… */,
  noEscorts: 1551 /* 今日的护送次数用… */,
  boatSafe: 1556 /* 这条船有重兵护送 */,
  boatBurning: 1559 /* 这条船正在着火，… */,
  noThefts: 100108 /* 偷采次数用完了，… */,
  gardenHighest: 100140 /* 药园已经是最高级… */,
  gardenBare: 100141 /* 只剩一点了，给人… */,
  noTribute: 100110 /* 还没有贡品可收 */,
  townFull: 100147 /* 驻守的位置已满 */,
  townSafe: 100148 /* 这座城刚刚易主，… */,
  mineSafe: 3006 /* 这处矿脉有重兵把… */,
  mineOver: 3010 /* 矿主已经收工了 */,
  minePlundered: 3009 /* 这里已经没有什么… */,
  noPlunders: 3007 /* 掠夺次数用完了，… */,
  digging: 100111 /* 你的矿正在开采 */,
  noDigs: 100112 /* 今日的采矿次数用… */,
  veinFound: 100119 /* 先开采勘探到的矿… */,
  baited: 100213 /* 香饵还在，不用再… */,
  noHunts: 100215 /* 今日的狩猎次数用… */,
  fewCatches: 100217 /* 捕获的野兽还不够 */,

  // The secret realm.
  squadFull: 100243 /* 已经没有空位了 */,
  oneOnly: 100244 /* 这里只能一个人去 */,
  heroFallen: 100245 /* 这位英雄倒下了，… */,

  // The country, and events.
  happeningOver: 100195 /* 来晚了一步，这件… */,
  trialClosed: 100201 /* 试炼正在重新布置… */,
  noTrials: 4701 /* 今日的试炼次数已… */,
  buyingOver: 100237 /* 购买时间已过 */,

  // Contests between game servers.
  seatFought: 100231 /* 席位上正在交战，… */,
  seatSafe: 100232 /* 席位受保护，稍后… */,
  seatsClosed: 100234 /* 天下论剑还没有开… */,
  ownSeat: 100235 /* 这是你自己的席位 */,
  noLikes: 100247 /* 今天的赞已经送完… */,
  enlistedTwice: 100259 /* 同一位英雄只能登… */,
  fewEnlisted: 100260 /* 先在名册里登记十… */,
  peakClosed: 100261 /* 巅峰对决还没有开… */,
  fewChosen: 100262 /* 还没有选够英雄 */,

  // Codes about other people, and about the player's identity.
  away: 100142 /* 这位朋友现在不在… */,
  giftReceived: 100159 /* 收到好友的礼物了 */,
  giftSent: 100160 /* 礼物已送出 */,
  enoughGifts: 100258 /* 今天收到的礼物已… */,
  noRealName: 100253 /* 请填写真实姓名 */,
  noIdentity: 100254 /* 请填写正确的身份… */,
} as const;

/** Messages for too little of a plain resource, by the resource's name. All other resources use `Codes.short`. */
export const shortages: Record<string, number | undefined> = {
  gold: Codes.noGold,
  copper: Codes.noCopper,
  hero_exp: 100304 /* 英雄经验不足 */,
  hero_soul: Codes.noHeroSoul,
  iron: Codes.noIron,
  arrow: Codes.noArrows,
  renown: Codes.noRenown,
  hero_point: Codes.noHeroPoints,
  star_point: Codes.noStarPoints,
  ms_medal: Codes.noMedals,
  dragon_coin: Codes.noDragonCoins,
  friendly: Codes.noFriendPoints,
  devote: Codes.noDevotion,
  work: Codes.noWorkPoints,
  energy: Codes.noStamina,
  hd_zhuanpan: Codes.noMaterial,
  hd_gold1: Codes.noLots,
  hd_shenchong: Codes.noEventGoods,
  hd_shenqi: Codes.noEventGoods,
};
