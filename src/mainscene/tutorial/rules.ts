/** Up to this stage a hand points at the next fight, and one lesson follows the other. */
export const GUIDED_TO = 40;
/** Progress marks the steps of such a group up to the last one done. */
export const STEP_BY_STEP = 1;
/** Progress marks all steps of such a group at once. */
export const AT_ONCE = 2;
/** The pointing hand is mirrored, as it is near the right edge of the screen. */
export const MIRRORED = 2;
