/** Kinds of the values in log lines and letters. A kind says how its values are shown. */
export const LogKinds = {
  rewards: 1,
  boat: 2,
  mine: 3,
  draw: 4,
  hero: 5,
  chapter: 6,
  awakening: 7,
  ranking: 8,
  text: 9,
  function: 10,
  date: 11,
  rung: 12,
  boss: 13,
  nextRung: 14,
  town: 16,
  link: 18,
  land: 19,
  item: 20,
  petSkill: 21,
  treasureSteps: 22,
  piece: 23,
  pet: 24,
  treasure: 25,
  lifeStar: 26,
  weapon: 27,
  season: 28,
  segment: 30,
} as const;

/** The kinds of a text's values in their order, joined as in the tables. */
export const valueKinds = (...kinds: (keyof typeof LogKinds)[]): string =>
  kinds.map((kind) => LogKinds[kind]).join(';');
