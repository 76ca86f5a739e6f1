// Kinds of fights: the values of `warType`. The feature that owns a kind describes it in its `wars`.

/** Kinds that no feature owns. */
export const WarType = {
  /** A duel of the knockout, which players only watch. */
  TYPEd1: -1,
  /** The fight that goes on behind the main screen. */
  TYPE0: 0,
  /** A stage of the campaign. */
  TYPE1: 1,
} as const;

/** All other kinds, by the place or event where such fights begin. */
export const Wars = {
  soloBoss: 2,
  openBoss: 3,
  worldBoss: 4,
  dungeon: 5,
  arena: 6,
  ladder: 7,
  siege: 8,
  tower: 9,
  towerSeat: 10,
  gauntlet: 12,
  preliminary: 13,
  adventure: 14,
  /** A duel of the country war, which players only watch. */
  warDuel: 15,
  countryEvent: 16,
  countryTrial: 17,
  beach: 18,
  hunting: 19,
  /** The player fights several waves of foes. */
  expedition: 20,
  climbing: 21,
  destiny: 22,
  seat: 23,
  realm: 24,
  peak: 25,
  simulator: 31,
} as const;
