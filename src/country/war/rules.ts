/** What a reward of the war is for: a round of it, or a season. */
export const [ROUND, SEASON] = [1, 2];

/** Rewards of each match: for either side, and for every beaten rival. */
export const [WON, LOST, KILL] = [5, 6, 7];

/** The players who get a reward: all people of a country, or only those who fight for it. */
export const [PEOPLE, FIGHTERS] = [1, 2] as const;

/** Stages of a round. */
export const WarStages = { signUp: 1, waits: 2, fights: 3, over: 4 } as const;
