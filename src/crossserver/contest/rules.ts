/** What goes on in a round of the final: nothing, players bet, or the two fight. */
export const ContestStages = { rest: 0, bets: 1, fight: 2 } as const;

/** How many players meet in the final on Saturdays. */
export const FINALISTS = 16;
export const FINAL_HOUR = 21;

/** What the seats show: the ranking of the last evening, the wait for the next battle, or the battle itself. */
export const SeatPhases = { ranking: 1, announced: 2, open: 3 } as const;
