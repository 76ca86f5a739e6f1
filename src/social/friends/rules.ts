/** What becomes of people who want to be friends. */
export const [ACCEPT, REFUSE] = [1, 2] as const;
