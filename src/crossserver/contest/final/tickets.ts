/** What is bet on fights of the final, and the goods that sell it. */
export const TICKET = 109;
export const GOODS = 900003;
