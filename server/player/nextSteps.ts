import { addAll, fightingOf, type Growth, type Values, valuesOf, type Worn } from './strength';

/** So many levels, trainings or enhancings are one step. */
const MANY = 10;
const TRAINED = ['atkLtCnt', 'defLtCnt', 'mdefLtCnt', 'hpLtCnt'] as const;
/** Something that everybody gets, to see what percents make of it. */
const PLAIN: Values = { att: 100, def: 100, m_def: 100, hp: 1000 };

/**
 * Power that the next step of each kind adds to somebody who fights: percents raise it, of which the client knows only some.
 * By this it tells the player what helps most.
 */
export function nextSteps(hero: Growth, worn: readonly Worn[], shared: Values) {
  const power = (grown: Partial<Growth>, pieces = worn, all = shared) =>
    fightingOf(valuesOf({ ...hero, ...grown }, pieces, all));
  const now = power({});
  const { level, stages = 0, star = 0 } = hero;
  const trained = TRAINED.map((value) => [value, (hero[value] ?? 0) + MANY / TRAINED.length]);
  const enhanced = worn.map((piece) => ({ ...piece, enhanceLv: piece.enhanceLv + MANY }));
  const more = { ...shared };
  addAll(more, PLAIN);
  return {
    level: power({ level: level + 1 }) - now,
    levels: power({ level: level + MANY }) - now,
    advance: power({ stages: stages + 1 }) - now,
    star: power({ star: star + 1 }) - now,
    training: power(Object.fromEntries(trained)) - now,
    enhancing: power({}, enhanced) - now,
    /** How many times a point that all get counts. */
    rate: (power({}, worn, more) - now) / fightingOf(PLAIN),
  };
}
