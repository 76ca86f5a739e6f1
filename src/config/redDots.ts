/** Red dots that the server lights; each is put out by its feature. */
export const RedDots = {
  mail: 1,
  arenaNews: 2,
  towerDaily: 3,
  towerChest: 4,
  towerSeatLost: 5,
  gardenRipe: 6,
  gardenVisited: 7,
  boatRobbed: 8,
  mineDone: 9,
  mineRobbed: 10,
  missed: 13,
  gauntletChest: 14,
  applicants: 18,
  friendGifts: 21,
  destiny: 28,
  townLost: 29,
} as const;
