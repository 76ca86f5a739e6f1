/** Kinds of recruitment. */
export const [NORMAL, TAVERN, PREMIUM] = [1, 2, 3];
/** Points that each bottle adds to a guest's `intimacy`. */
export const PER_BOTTLE = 10;
/** The ground behind a hero of that grade, for the great entrance. */
export const honourOf = (quality: number): string => `218_bg_q${quality}_jpg`;
