/** The function of a hunting ground is this and its number. */
export const GROUND = 106;
