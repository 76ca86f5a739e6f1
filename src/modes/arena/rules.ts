/** The ladder's highest rung: stars are counted without end there, and the best are paid once more. */
export const KING = 20;
/** Victories in a row that make each one worth more. */
export const LONGEST_STREAK = 5;
