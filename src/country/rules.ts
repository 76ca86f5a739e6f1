/** Kinds of happenings in a country: a fight, a question, a find, and an offer that players may refuse. */
export const [FIGHT, QUESTION, FOUND, OFFER] = [1, 2, 3, 4];

export const JobState = { idle: 0, runs: 1, done: 2 } as const;
/** Minutes after midnight when the trial opens on Mondays. */
export const TRIAL_OPENS = 30;
