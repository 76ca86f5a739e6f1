/** How often other players can rob one mine. */
export const TRIES = 3;

/** Number of the mines' log. Other logs have the number of their function. */
export const MINE_LOG = 26;
