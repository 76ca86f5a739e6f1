/** Number of days with a red envelope for signing in. */
export const ENVELOPE_DAYS = 7;
