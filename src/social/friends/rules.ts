/** The answers to a player who wants to be a friend. */
export const [ACCEPT, REFUSE] = [1, 2] as const;
