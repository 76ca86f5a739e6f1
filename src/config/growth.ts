import { Codes } from '../core/text/codes';
import { attributesIn } from './formats/attributes';

// The growth of heroes. The server computes their values with it, and the client previews them. Each side passes its
// own tables.

/** Attributes by their keys in the table "fighting". */
export type Values = Record<string, number>;

/** Number of steps that the second button of a growth window takes at one tap. */
export const MANY = 10;

/** Titles, the office, beasts, pets and weapons raise the whole line-up: each hero gets this part of their values. */
export const TEAM_SHARE = 0.1;

/** The fields of a hero's record for its values, by attribute. */
export const valueNames = {
  att: 'atk',
  def: 'def',
  m_def: 'mdef',
  hp: 'hp',
  hit: 'hitRate',
  miss: 'missRate',
  crt: 'crtRate',
  ant: 'antiRate',
  att_add: 'ampRate',
  att_res: 'drRate',
  skill_add: 'skillAddRate',
  skill_res: 'skillResRate',
  fury_base: 'fury',
} as const;
export type ValueKey = keyof typeof valueNames;
export const VALUES = Object.keys(valueNames) as ValueKey[];
/** The values that every hero has, and that percents raise. */
export const MAIN = ['att', 'def', 'm_def', 'hp'] as const;
export const RATES = VALUES.slice(MAIN.length);

/** Adds the attributes of a text like "[att:120];[hp:900]", multiplied by `times`. Returns the sums. */
export function add(sums: Values, attributes?: string, times = 1): Values {
  for (const [key, value] of attributesIn(attributes)) sums[key] = (sums[key] ?? 0) + value * times;
  return sums;
}

export function addAll(sums: Values, more: Values): Values {
  for (const key in more) sums[key] = (sums[key] ?? 0) + more[key];
  return sums;
}

/**
 * What a step of growth costs: the price, multiplied by `times`. A step without a price is impossible, and `refusal` is
 * the text that says why.
 */
export interface Cost {
  price?: string;
  times?: number;
  refusal?: number;
}

export const atEnd: Cost = { refusal: Codes.highest };
/** Refuses a step above the player's level. */
export const aboveLordLevel: Cost = { refusal: Codes.lordLevel };

/** Rows that give attributes, by the keys of their table. */
interface Effects {
  find(...key: number[]): { effect?: string } | undefined;
}

interface GrowthTables {
  /** What each level and each advance give, by the hero's `levelup_id`. */
  levels: Effects;
  advances: Effects;
  /** What each star gives, by grade. */
  stars: Effects;
  /** What each training gives, by its kind. */
  training: Effects;
  /** Souls open with stars, by star and grade. Talents open with advances, by advance, job and grade. */
  souls: Effects;
  talents: Effects;
}

interface Kind {
  quality: number;
  job: number;
  levelup_id: number;
  /** Factor for what levels and stars give this hero. */
  coefficient: number;
}

/** How far a hero has grown. Missing fields count as 0. */
export interface Grown {
  level: number;
  stages?: number;
  star?: number;
  atkLtCnt?: number;
  defLtCnt?: number;
  mdefLtCnt?: number;
  hpLtCnt?: number;
}

/** Limit for loops that count steps. No table has more. */
const MOST_STEPS = 1000;
/** The level as a limit for loops that count steps. A faulty record may have a huge level. */
export const stepsTo = (level: number): number => Math.min(level, MOST_STEPS);

/** The price of all levels up to this one, in units: level 3 costs 1 + 2 + 3. */
export const sumTo = (level: number): number => (level * (level + 1)) / 2;

/** Adds what growth has given a hero. */
export function grow(sums: Values, tables: GrowthTables, kind: Kind, growth: Grown): Values {
  const { quality, job, levelup_id, coefficient } = kind;
  const { level, stages = 0, star = 0 } = growth;
  // Each level adds whole points, so the gain is rounded before it is multiplied.
  const gain = add({}, tables.levels.find(levelup_id)?.effect, coefficient);
  for (const key in gain) sums[key] = (sums[key] ?? 0) + Math.floor(gain[key]) * (level - 1);
  add(sums, tables.advances.find(levelup_id)?.effect, stages);
  add(sums, tables.stars.find(quality)?.effect, star * coefficient);
  for (const [k, [count]] of trainings.entries()) add(sums, tables.training.find(k + 1)?.effect, growth[count] ?? 0);
  for (let k = 1; k <= stepsTo(star); k++) add(sums, tables.souls.find(k, quality)?.effect);
  for (let k = 1; k <= stepsTo(stages); k++) add(sums, tables.talents.find(k, job, quality)?.effect);
  return sums;
}

/**
 * Adds the bonuses of equipment sets: one for the second piece of a set, and one for each further piece. `worn` is the
 * set of each piece.
 */
export function addSets(sums: Values, sets: Effects, worn: readonly number[]): void {
  const counts = new Map<number, number>();
  for (const set of worn) {
    const count = (counts.get(set) ?? 0) + 1;
    counts.set(set, count);
    if (count > 1) add(sums, sets.find(set, count)?.effect);
  }
}

/** A hero's final values: percentages raise the sums of their attributes. */
export function raised(sums: Values): Values {
  const values: Values = {};
  for (const key of VALUES) values[key] = sums[key] ?? 0;
  for (const key of MAIN) values[key] = Math.floor(values[key] * (1 + (sums[`${key}_percent`] ?? 0) / 10000));
  return values;
}

/** Kinds of training: the hero's field that counts them, and the table's column with the limit. */
export const trainings = [
  ['atkLtCnt', 'act_max'],
  ['defLtCnt', 'def_max'],
  ['mdefLtCnt', 'm_def_max'],
  ['hpLtCnt', 'hp_max'],
] as const;

/** The kind of training that comes next. The four kinds take turns. */
export function nextTraining(hero: Required<Grown>): number {
  const behind = trainings.findLastIndex(([count], k) => k > 0 && hero[count] < hero[trainings[k - 1][0]]);
  return Math.max(0, behind);
}
