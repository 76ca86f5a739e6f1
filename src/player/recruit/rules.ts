/** Kinds of recruitment. */
export const [NORMAL, TAVERN, PREMIUM] = [1, 2, 3];
/** What a bottle adds to how well the player is known in the tavern. */
export const PER_BOTTLE = 10;
/** The ground on which a hero of a grade is honoured. */
export const honourOf = (quality: number): string => `218_bg_q${quality}_jpg`;
