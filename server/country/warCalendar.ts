import type { WarStages } from '../../src/country/war/rules';
import { HOUR, WEEK } from '../../src/engine/units';
import { midnight, SUNDAY, weekOf } from '../core/days';

// A season of the war is a week that begins on Sunday. It has a round on each of three evenings.

type Stage = (typeof WarStages)[keyof typeof WarStages];

/** The days of the rounds: Tuesday, Thursday and Saturday. */
const evenings = [2, 4, 6];
/** Hours at which the first three stages of a round end. The last stage ends at midnight. */
const ends = [19, 20, 20.5];

export interface Phase {
  /** The midnight with which the season began. */
  season: number;
  /** The number of the round, 1 to 3. */
  round: number;
  stage: Stage;
  endsAt: number;
}

export const seasonOf = (time: number): number => weekOf(time, SUNDAY);
export const seasonsBetween = (first: number, last: number): number => Math.round((last - first) / WEEK);
/** The midnights with which the days of the rounds begin. */
export const roundsOf = (season: number): number[] => evenings.map((day) => midnight(season, day));

export function phaseAt(time: number): Phase {
  const season = seasonOf(time);
  const days = roundsOf(season);
  const round = days.findIndex((day) => time < midnight(day, 1));
  const stages = [...ends.map((hour) => days[round] + hour * HOUR), midnight(days[round], 1)];
  const stage = stages.findIndex((end) => time < end);
  return { season, round: round + 1, stage: (stage + 1) as Stage, endsAt: stages[stage] };
}
