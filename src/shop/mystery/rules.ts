/** The `sell_type` of goods that are only sold for a short time. */
export const SHORT = 1;
