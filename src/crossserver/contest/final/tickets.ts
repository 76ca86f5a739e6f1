/** What is bet on fights of the final, and the goods that sell it. */
export const TICKET = 109;
export const GOODS = 900003;
/** In "game_config": the price of a ticket, and most of them on one fight. */
export const PRICE = 126;
export const MOST = 127;
