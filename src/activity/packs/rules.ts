/** Days on which signing in brings a red envelope. */
export const ENVELOPE_DAYS = 7;
