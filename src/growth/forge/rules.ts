/** The highest grades of heroes and pieces that the forge takes: gods and the best equipment are never given away. */
export const [LAST_HERO, LAST_PIECE] = [7, 6];
