/** Kinds of happenings in a country: a fight, a question, a find, and an offer that players may refuse. */
export const [FIGHT, QUESTION, FOUND, OFFER] = [1, 2, 3, 4];
