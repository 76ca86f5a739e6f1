import type { WarStages } from '../../src/country/war/rules';
import { HOUR, WEEK } from '../../src/engine/units';
import { midnight, SUNDAY, weekOf } from '../core/days';

// The war's week begins on Sunday, and has a round on three evenings.

type Stage = (typeof WarStages)[keyof typeof WarStages];

/** Tuesday, Thursday, Saturday. */
const evenings = [2, 4, 6];
/** Hours of a round's day at which its first three stages end; the last one ends with the day. */
const ends = [19, 20, 20.5];

export interface Phase {
  /** Midnight at which its season began: in whole days, since summer time shifts hours. */
  season: number;
  /** 1 to 3. */
  round: number;
  stage: Stage;
  endsAt: number;
}

export const seasonOf = (time: number): number => weekOf(time, SUNDAY);
export const seasonsBetween = (first: number, last: number): number => Math.round((last - first) / WEEK);
/** Midnight of each round's day. */
export const roundsOf = (season: number): number[] => evenings.map((day) => midnight(season, day));

export function phaseAt(time: number): Phase {
  const season = seasonOf(time);
  const days = roundsOf(season);
  const round = days.findIndex((day) => time < midnight(day, 1));
  const stages = [...ends.map((hour) => days[round] + hour * HOUR), midnight(days[round], 1)];
  const stage = stages.findIndex((end) => time < end);
  return { season, round: round + 1, stage: (stage + 1) as Stage, endsAt: stages[stage] };
}
