import { HOUR, MINUTE } from '../../../engine/units';

/** How often other players can rob one mine. */
export const TRIES = 3;

/** Number of the mines' log. Other logs have the number of their function. */
export const MINE_LOG = 26;

export const DIGGING_TIME = 10 * MINUTE;
/** How much sooner a mine is done after the player has paid for it. */
export const TIME_SAVED = 5 * MINUTE;

/** Time in which a player gets one plunder back. Each plunder begins it anew. */
export const PLUNDER_BACK = HOUR;
