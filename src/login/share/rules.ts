/** How many shares bring a reward. */
export const SHARES = 5;

/** What players do on their channel, and are thanked for. */
export const Favours = { share: 1, shareOften: 2, follow: 3, smallClient: 4, realName: 5 } as const;
/** How far one of the last three is: done with a reward that waits, or over. */
export const Steps = { toDo: 0, due: 1, over: 2 } as const;
/** Settings of the channel: its page does a favour itself, or has confirmed that it was done. */
export const [BY_PAGE, CONFIRMED] = [1, 2];
