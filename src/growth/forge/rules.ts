/** The highest grades of heroes and pieces that the forge takes. Better ones can't be given away by mistake. */
export const [LAST_HERO_GRADE, LAST_PIECE_GRADE] = [7, 6];
export const MOST_IN_FIRE = 8;
/** Only pieces of this grade can be upgraded: three become one of the next stage. */
export const JOINED_GRADE = 6;
