/** How many shares bring a reward. */
export const SHARES = 5;

/** Things that players do on their channel, and get a reward for. */
export const Favours = { share: 1, shareOften: 2, follow: 3, smallClient: 4, realName: 5 } as const;
/** State of following, the small client and the real name: still to do, done with a reward to claim, or over. */
export const Steps = { toDo: 0, due: 1, over: 2 } as const;
/**
 * Values of the channel's settings: its page offers a favour itself, or the channel has confirmed that the player did
 * it.
 */
export const [BY_PAGE, CONFIRMED] = [1, 2];
