export const BEDS = [0, 1, 2, 3];
export const LAST_LEVEL = 10;

/** Level and experience after a gain. The level rises by one at most. The last one needs 0, and keeps no experience. */
export function grown(level: number, exp: number, need: number): [level: number, exp: number] {
  if (!need) return [level, 0];
  return exp < need ? [level, exp] : [level + 1, exp - need];
}
