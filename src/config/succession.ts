import { type Grown, trainings } from './growth';

// What passes on to a successor, a hero or a piece: the server does it, and the client foretells it.

/** A hero's growth as far as it costs the same for everybody, whatever the grade: only that can pass on. */
type Passing = Required<Grown> & { starExp: number };
type Trained = Pick<Passing, (typeof trainings)[number][0]>;

/**
 * Both heroes after one has taken the other's place: the heir has the better of each value, and the other the rest.
 * Trainings are added up, as each has cost the same, up to `limits`, those of the heir's grade.
 */
export function succession(
  heir: Passing,
  before: Passing,
  limits: readonly number[],
): [heir: Passing, before: Passing] {
  const lead = heir.star - before.star || heir.starExp - before.starExp;
  const [best, rest] = lead > 0 ? [heir, before] : [before, heir];
  const trained = trainings.map(([count], k) =>
    Math.max(heir[count], Math.min(heir[count] + before[count], limits[k])),
  );
  const left = trainings.map(([count], k) => heir[count] + before[count] - trained[k]);
  const grown = (of: typeof Math.max, { star, starExp }: Passing, counts: number[]): Passing => ({
    level: of(heir.level, before.level),
    stages: of(heir.stages, before.stages),
    star,
    starExp,
    ...(Object.fromEntries(trainings.map(([count], k) => [count, counts[k]])) as Trained),
  });
  return [grown(Math.max, best, trained), grown(Math.min, rest, left)];
}

/** Which of several pieces is put on where nothing is worn: the higher, the better. */
export const rankOf = ({ stage = 0, quality = 0 }: { stage?: number; quality?: number }, enhanceLv: number): number =>
  1000 * stage + 100 * quality + enhanceLv;

/** Sum of the numbers up to a level: each level costs its number of units. */
export const sumTo = (level: number): number => (level * (level + 1)) / 2;

/** The level of one piece that is paid with what the level of another has cost. `unit` is the price of the first level. */
export function passedLevel(from: { unit: number; level: number }, unit: number, most: number): number {
  const budget = from.unit * sumTo(from.level);
  let level = 0;
  while (unit && level < most && unit * sumTo(level + 1) <= budget) level++;
  return level;
}
