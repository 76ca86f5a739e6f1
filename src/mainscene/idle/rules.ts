import { HOUR, MINUTE } from '../../engine/units';

/** Idle time pays once for each full step. */
export const IDLE_STEP = 5 * MINUTE;
export const STEPS_PER_HOUR = HOUR / IDLE_STEP;
