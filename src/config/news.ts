/** Kinds of news that appear in the corner of the screen. A tap on one opens its window. */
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
