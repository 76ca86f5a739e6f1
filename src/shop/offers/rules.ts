/** Days on which the first recharge brings gifts. */
export const GIFT_DAYS = 3;
/** The free pack can be claimed from this day of the server on. */
export const PACK_DAY = 4;
