/** Up to this stage a hand points at the next fight, and one lesson follows after another. */
export const GUIDED_TO = 40;
/** Type of a group whose progress is the number of the last step that is done. */
export const STEP_BY_STEP = 1;
/** Type of a group that is done as a whole. */
export const AT_ONCE = 2;
/** Value of `direction`: the hand is mirrored, because it is near the right edge of the screen. */
export const MIRRORED = 2;
