/** Kinds of news that come into the corner of the screen, with a way there. */
export const NewsKinds = {
  worldBoss: 0,
  openBoss: 1,
  mine: 2,
  boat: 3,
  garden: 4,
  country: 5,
  countryWar: 6,
  timedTasks: 7,
  realm: 8,
  letter: 9,
  peak: 10,
} as const;
