import { Jobs } from '../../src/player/hero/rules';
// The strength of heroes and how it grows. Several tables share these curves.

export const qualities = [3, 4, 5, 6, 7, 8];
export const jobs = Object.values(Jobs);
export const LAST_LEVEL = 200;
export const LAST_STAGE = 35;
export const LAST_STAR = 25;

/** The ranks of a skill, written behind its name. */
export const RANKS = ['一重', '二重', '三重', '四重'];

/** The factor of each grade. */
const ofGrade: Record<number, number> = { 3: 1, 4: 1.2, 5: 1.45, 6: 1.75, 7: 2.1, 8: 2.5 };

/** Values of a new hero of grade 3, before the job changes them. */
const base = { att: 60, def: 30, m_def: 30, hp: 600 };
type Value = keyof typeof base;
export const values = Object.keys(base) as Value[];

/** Factors of the values by job. All jobs are equally strong in total. */
const shapes: Record<number, Record<Value, number>> = {
  [Jobs.fighter]: { att: 1.15, def: 0.95, m_def: 0.8, hp: 0.95 },
  [Jobs.magician]: { att: 1.25, def: 0.7, m_def: 1, hp: 0.8 },
  [Jobs.healer]: { att: 0.95, def: 0.85, m_def: 1.15, hp: 1.1 },
  [Jobs.guard]: { att: 0.75, def: 1.25, m_def: 1.05, hp: 1.25 },
  [Jobs.archer]: { att: 1.25, def: 0.8, m_def: 0.8, hp: 0.85 },
};

/** The values of a new hero, times `share`. */
export const shareOf = (job: number, quality: number, share: number): Record<Value, number> =>
  Object.fromEntries(
    values.map((key) => [key, Math.max(1, Math.round(base[key] * shapes[job][key] * ofGrade[quality] * share))]),
  ) as Record<Value, number>;

export const attributes = (of: Record<string, number>): string =>
  Object.entries(of)
    .map(([key, value]) => `[${key}:${value}]`)
    .join(';');

/** A bonus of so many hundredths of a percent on all four values. */
export const percents = (value: number): string =>
  attributes(Object.fromEntries(values.map((key) => [`${key}_percent`, value])));

// A player's power grows a hundredfold. So a step that adds points makes a difference for some days only, while a step
// in percent always does. Steps in percent come with what every player does: every advance and star of a hero, and
// equipment whose four pieces grow together. An advance and a star add 3 to 5 % to a hero on day 14 as well as on day
// 50.

/**
 * The percents of the nth step, in hundredths. Each step is larger than the last by the factor `by`. Percents of all
 * steps are added up, so equal steps would make less and less difference.
 */
export const rising = (first: number, by: number, n: number): number => Math.round((first * by ** (n - 1)) / 10) * 10;

/**
 * How much more a high level of the player or of a hero costs. Players reach the last level at the end of the campaign.
 */
export const lateLevel = (level: number): number => Math.max(1, level / 150) ** 1.8;

/** Number of the rows that have a hero's growth. */
export const levelupId = (job: number, quality: number): number => job * 10 + quality;

export { upTo } from '../../src/engine/count';

/** Rows with the growth of each kind of hero, as a share of the values that the hero begins with. */
export const gains = (share: number) =>
  jobs.flatMap((hero_job) =>
    qualities.map((quality) => ({
      id: levelupId(hero_job, quality),
      hero_job,
      quality,
      effect: attributes(shareOf(hero_job, quality, share)),
    })),
  );
