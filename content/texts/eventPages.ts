/** Texts of wheels, and of rewards in events. */
export const texts = {};
