/** Characters of the longest line that can be said. */
export const LONGEST = 30;
