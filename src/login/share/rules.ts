/** How many shares bring a reward. */
export const SHARES = 5;
