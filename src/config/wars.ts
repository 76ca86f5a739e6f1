// Kinds of fights, as `warType` says them. What is special of each stands in the `wars` of the feature that owns it.

/** Those that the battle itself has rules for. */
export const WarType = {
  /** A duel of the knockout, watched. */
  TYPEd1: -1,
  /** The fight that goes on behind the main screen. */
  TYPE0: 0,
  /** A stage of the campaign. */
  TYPE1: 1,
  /** A duel of the country war, watched. */
  TYPE15: 15,
  /** Chapters of the expedition: the own side fights several waves. */
  TYPE20: 20,
  /** A peak battle, watched. */
  TYPE25: 25,
} as const;

/** All others, by where they begin. */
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
  countryEvent: 16,
  countryTrial: 17,
  beach: 18,
  hunting: 19,
  climbing: 21,
  destiny: 22,
  seat: 23,
  realm: 24,
  simulator: 31,
} as const;
