/** From 1 to the last, as levels and days go. */
export const upTo = (last: number): number[] => Array.from({ length: last }, (_, k) => k + 1);

/** From 0 on, that many: the places of a list. */
export const indices = (count: number): number[] => Array.from({ length: count }, (_, k) => k);
