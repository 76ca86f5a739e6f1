/** Days on which the first recharge brings gifts. */
export const GIFT_DAYS = 3;
/** From this day of the game server on the pack is free. */
export const PACK_DAY = 4;
