/** Where a hero wears life stars. */
export const SLOTS = [1, 2, 3, 4, 5, 6];
