/** The numbers from 1 to `last`, as for levels and days. */
export const upTo = (last: number): number[] => Array.from({ length: last }, (_, k) => k + 1);

/** The numbers from 0 to `count - 1`, as for the places of a list. */
export const indices = (count: number): number[] => Array.from({ length: count }, (_, k) => k);
