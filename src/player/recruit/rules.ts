/** Kinds of recruitment. */
export const [NORMAL, TAVERN, PREMIUM] = [1, 2, 3];
/** What a bottle adds to how well the player is known in the tavern. */
export const PER_BOTTLE = 10;
/** The shop that takes star points. */
export const STARS = 7;
/** The shop that sells whole heroes to players who have drawn many. */
export const RECRUITS = 8;
