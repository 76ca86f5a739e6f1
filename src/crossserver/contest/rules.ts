/** What goes on in a round of the final: nothing, players bet, or the two fight. */
export const Stages = { rest: 0, bets: 1, fight: 2 } as const;

/** On Saturdays sixteen players meet there, at nine in the evening. */
export const [FINALISTS, FINAL_HOUR] = [16, 21];
