/** The goods of the first tier; the others follow. */
export const FIRST_TIER = 87001;
