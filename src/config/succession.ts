import { type Grown, trainings } from './growth';

// What a hero or a piece of equipment passes on to its successor. The server does it, and the client previews it.

/** The part of a hero's growth that costs the same for heroes of all grades. Only this part can be passed on. */
type Passing = Required<Grown> & { starExp: number };
type Trained = Pick<Passing, (typeof trainings)[number][0]>;

/**
 * Both heroes after the heir has taken the other's place. The heir gets the better of each value, and the other hero
 * the lower one. Trainings are added up for the heir, as far as `limits` of its grade allow.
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

/** How good a piece of equipment is. An empty slot gets the best piece. */
export const rankOf = ({ stage = 0, quality = 0 }: { stage?: number; quality?: number }, enhanceLv: number): number =>
  1000 * stage + 100 * quality + enhanceLv;

/** The price of all levels up to this one, in units: level 3 costs 1 + 2 + 3. */
export const sumTo = (level: number): number => (level * (level + 1)) / 2;

/**
 * The highest level of a piece that costs no more than the other piece's level has cost (`from`). `unit` is the price
 * of the piece's own first level.
 */
export function passedLevel(from: { unit: number; level: number }, unit: number, most: number): number {
  const budget = from.unit * sumTo(from.level);
  let level = 0;
  while (unit && level < most && unit * sumTo(level + 1) <= budget) level++;
  return level;
}
