import { Jobs } from '../../src/player/hero/rules';
// How strong heroes are and become: one place for the curves that several tables share.

export const qualities = [3, 4, 5, 6, 7, 8];
export const jobs = Object.values(Jobs);
export const LAST_LEVEL = 200;
export const LAST_STAGE = 35;
export const LAST_STAR = 25;

/** What is learnt rank by rank says so behind its name. */
export const RANKS = ['一重', '二重', '三重', '四重'];

/** What a grade is worth. */
const ofGrade: Record<number, number> = { 3: 1, 4: 1.2, 5: 1.45, 6: 1.75, 7: 2.1, 8: 2.5 };

/** A hero of grade 3 at the start, before the job shapes it. */
const base = { att: 60, def: 30, m_def: 30, hp: 600 };
type Value = keyof typeof base;
export const values = Object.keys(base) as Value[];

/** Shares of the values by job. Each job has the same worth in all. */
const shapes: Record<number, Record<Value, number>> = {
  [Jobs.fighter]: { att: 1.15, def: 0.95, m_def: 0.8, hp: 0.95 },
  [Jobs.magician]: { att: 1.25, def: 0.7, m_def: 1, hp: 0.8 },
  [Jobs.healer]: { att: 0.95, def: 0.85, m_def: 1.15, hp: 1.1 },
  [Jobs.guard]: { att: 0.75, def: 1.25, m_def: 1.05, hp: 1.25 },
  [Jobs.archer]: { att: 1.25, def: 0.8, m_def: 0.8, hp: 0.85 },
};

/** What such a hero has at the start, times `share`. */
export const shareOf = (job: number, quality: number, share: number): Record<Value, number> =>
  Object.fromEntries(
    values.map((key) => [key, Math.max(1, Math.round(base[key] * shapes[job][key] * ofGrade[quality] * share))]),
  ) as Record<Value, number>;

export const attributes = (of: Record<string, number>): string =>
  Object.entries(of)
    .map(([key, value]) => `[${key}:${value}]`)
    .join(';');

/** The same for all four values, in hundredths of a percent. */
export const percents = (value: number): string =>
  attributes(Object.fromEntries(values.map((key) => [`${key}_percent`, value])));

// Power grows a hundredfold, so a step that adds points is felt for some days only. What stays felt are percents, and they
// come with what everybody does: every tenth level, advance and star of a hero, and equipment that grows together. Ten levels
// are worth some 4 % of a hero on day 14 as on day 50, an advance and a star 2 to 4 %.

/**
 * What the nth step of a ladder is worth, each step by a share more than the last. Percents of all ladders are added up, so
 * equal steps would be felt less and less: these are as large on day 50 as on day 14.
 */
export const rising = (first: number, by: number, n: number): number => Math.round((first * by ** (n - 1)) / 10) * 10;

/** How much dearer than usual a level of the player or of a hero is: the last one is reached where the road ends. */
export const lateLevel = (level: number): number => Math.max(1, level / 150) ** 1.8;

/** Row of the tables that tell a hero's gains. */
export const levelupId = (job: number, quality: number): number => job * 10 + quality;

export { upTo } from '../../src/engine/count';

/** Rows of a table of gains: for each kind of hero a share of what it has at the start. */
export const gains = (share: number) =>
  jobs.flatMap((hero_job) =>
    qualities.map((quality) => ({
      id: levelupId(hero_job, quality),
      hero_job,
      quality,
      effect: attributes(shareOf(hero_job, quality, share)),
    })),
  );
