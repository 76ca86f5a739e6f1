import { Codes } from '../core/text/codes';
import { attributesIn } from './formats/attributes';

// How heroes grow: the server decides by it what they are worth, and the client foretells it. Each side brings its own
// tables.

/** Attributes by their keys in the table "fighting". */
export type Values = Record<string, number>;

/** How many steps one tap on the second button takes at once. */
export const MANY = 10;

/** Part of the values of things that belong to the player, and to no hero, which each hero of the line-up gets. */
export const TEAM_SHARE = 0.1;

/** The values of a hero, by the names that its record has for them. */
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

/** Adds the attributes of a text like "[att:120];[hp:900]", `times` over. Answers the sums. */
export function add(sums: Values, attributes?: string, times = 1): Values {
  for (const [key, value] of attributesIn(attributes)) sums[key] = (sums[key] ?? 0) + value * times;
  return sums;
}

export function addAll(sums: Values, more: Values): Values {
  for (const key in more) sums[key] = (sums[key] ?? 0) + more[key];
  return sums;
}

/** What a step of growth takes, `times` over. A step without a price can't be taken, and a text tells why. */
export interface Cost {
  price?: string;
  times?: number;
  refusal?: number;
}

export const atEnd: Cost = { refusal: Codes.highest };
/** Refuses to raise anything above the player's level. */
export const lordLevel: Cost = { refusal: Codes.lordLevel };

/** Rows that give attributes, by the keys of their table. */
interface Effects {
  find(...key: number[]): { effect?: string } | undefined;
}

interface GrowthTables {
  /** What each level and each advance give, by the hero's `levelup_id`. */
  levels: Effects;
  advances: Effects;
  /** What is learnt with some levels, by level and grade. */
  learning: Effects;
  /** What each star gives, by grade. */
  stars: Effects;
  /** What each training gives, by its kind. */
  training: Effects;
  /** What opens with a star, by star and grade, and with an advance, by advance, job and grade. */
  souls: Effects;
  talents: Effects;
}

interface Kind {
  quality: number;
  job: number;
  levelup_id: number;
  /** What part of the gains of levels and stars this hero gets. */
  coefficient: number;
}

/** What was done for a hero; what is absent has not begun. */
export interface Grown {
  level: number;
  stages?: number;
  star?: number;
  atkLtCnt?: number;
  defLtCnt?: number;
  mdefLtCnt?: number;
  hpLtCnt?: number;
}

/** Most steps that are counted. No table has more. */
const MOST_STEPS = 1000;
/** How many steps lead to a level: a faulty record may name one that nobody could count up to. */
export const stepsTo = (level: number): number => Math.min(level, MOST_STEPS);

/** Levels from one lesson of a hero to the next. */
export const LEARNS = 5;

/** Adds what a hero has grown by. */
export function grow(sums: Values, tables: GrowthTables, kind: Kind, growth: Grown): Values {
  const { quality, job, levelup_id, coefficient } = kind;
  const { level, stages = 0, star = 0 } = growth;
  // Each level adds whole points, so the gain is rounded before it is multiplied.
  const gain = add({}, tables.levels.find(levelup_id)?.effect, coefficient);
  for (const key in gain) sums[key] = (sums[key] ?? 0) + Math.floor(gain[key]) * (level - 1);
  for (let learnt = LEARNS; learnt <= stepsTo(level); learnt += LEARNS)
    add(sums, tables.learning.find(learnt, quality)?.effect);
  add(sums, tables.advances.find(levelup_id)?.effect, stages);
  add(sums, tables.stars.find(quality)?.effect, star * coefficient);
  for (const [k, [count]] of trainings.entries()) add(sums, tables.training.find(k + 1)?.effect, growth[count] ?? 0);
  for (let k = 1; k <= stepsTo(star); k++) add(sums, tables.souls.find(k, quality)?.effect);
  for (let k = 1; k <= stepsTo(stages); k++) add(sums, tables.talents.find(k, job, quality)?.effect);
  return sums;
}

/** Adds what pieces of equipment give together: the second of a set, and each after it. `worn` are the sets that they are of. */
export function addSets(sums: Values, sets: Effects, worn: readonly number[]): void {
  const counts = new Map<number, number>();
  for (const set of worn) {
    const count = (counts.get(set) ?? 0) + 1;
    counts.set(set, count);
    if (count > 1) add(sums, sets.find(set, count)?.effect);
  }
}

/** What a hero has in the end: percents count on all that stands beside them. */
export function raised(sums: Values): Values {
  const values: Values = {};
  for (const key of VALUES) values[key] = sums[key] ?? 0;
  for (const key of MAIN) values[key] = Math.floor(values[key] * (1 + (sums[`${key}_percent`] ?? 0) / 10000));
  return values;
}

/** Kinds of training: where a hero counts them, and the column with the most that are possible. */
export const trainings = [
  ['atkLtCnt', 'act_max'],
  ['defLtCnt', 'def_max'],
  ['mdefLtCnt', 'm_def_max'],
  ['hpLtCnt', 'hp_max'],
] as const;

/** The four values are trained in turn: whose turn it is. */
export function nextTraining(hero: Required<Grown>): number {
  const behind = trainings.findLastIndex(([count], k) => k > 0 && hero[count] < hero[trainings[k - 1][0]]);
  return Math.max(0, behind);
}

/**
 * Takes steps, always for the one that is furthest behind, until none can take another. `step` tells whether it was
 * taken.
 */
export function raiseEvenly<T>(all: readonly T[], at: (one: T) => number, step: (one: T) => boolean): void {
  // A faulty record may say anything: below 0 steps would have no end, and what is no number never equals the least.
  let able = all.filter((one) => at(one) >= 0 && Number.isFinite(at(one)));
  while (able.length) {
    const least = Math.min(...able.map(at));
    able = able.filter((one) => {
      while (at(one) === least) if (!step(one)) return false;
      return true;
    });
  }
}
