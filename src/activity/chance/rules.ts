// Values that client and server share.

/** The group of a ring's rare prizes, and of the eggs' prizes that are shown beside the board. */
export const RARE_GROUP = 1;

/** Shop with the prizes of the golden eggs. */
export const EGG_SHOP = 20;
/** Number of golden eggs. */
export const EGG_PLACES = 10;
/** Stands for all eggs, in place of one egg's place. */
export const ALL_EGGS = 100;
