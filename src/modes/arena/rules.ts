/**
 * The highest step of the ladder. Players can collect any number of stars there, and the best of them get an additional
 * reward.
 */
export const KING = 20;
/** Number of victories in a row after which the bonus for each victory no longer grows. */
export const LONGEST_STREAK = 5;

/** State of an opponent on the ladder: open (not fought yet), beaten by the player, or winner over the player. */
export const Opponents = { open: 0, beaten: 1, won: 2 } as const;
