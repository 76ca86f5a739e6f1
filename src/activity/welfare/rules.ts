/** Days of signing in until the rewards begin anew. */
export const CYCLE = 30;
/** Sets of rewards that take turns, one for each of these cycles. */
export const SETS = 3;
