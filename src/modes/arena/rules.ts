/** The ladder's highest rung: stars are counted without end there, and the best are paid once more. */
export const KING = 20;
/** Victories in a row that make each one worth more. */
export const LONGEST_STREAK = 5;

/** What has become of an opponent whom the ladder offers: still to be challenged, beaten, or the winner. */
export const Opponents = { open: 0, beaten: 1, won: 2 } as const;
