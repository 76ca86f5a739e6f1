// Values that client and server share.

/** The number of a pack's gift is higher than the pack's by this. */
export const GIFT_OFFSET = 100;
