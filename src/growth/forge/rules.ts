/** The highest grades of heroes and pieces that the forge takes: gods and the best equipment are never given away. */
export const [LAST_HERO_GRADE, LAST_PIECE_GRADE] = [7, 6];
/** How many things go into the fire at once. */
export const MOST_IN_FIRE = 8;
/** Three pieces of this grade become one of the next stage. */
export const JOINED_GRADE = 6;
