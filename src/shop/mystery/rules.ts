/** Marks goods that are sold for a time of their own. */
export const SHORT = 1;
