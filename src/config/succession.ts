// What a piece of equipment passes on to another piece. The server does it, and the client previews it.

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
