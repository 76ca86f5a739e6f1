/** Shops that are always there: the numbers of their goods in "shop_list". Shops of events are in `Halls`. */
export const Shops = {
  general: 1,
  /** Shows a few of his goods at a time. */
  pedlar: 2,
  souls: 3,
  /** Its goods cost iron from the secret realm. */
  iron: 4,
  harbour: 5,
  siege: 6,
  lifeStars: 7,
  /** Sells whole heroes to players who have drawn many. */
  recruits: 8,
  /** Turns one thing into another. */
  furnace: 9,
  contest: 23,
  country: 31,
  /** A tent in the secret realm. */
  realm: 95,
} as const;

/** How long the limit of a shop's goods lasts, their `buy_type`. */
export const Limits = { none: 0, daily: 1, ever: 2, weekly: 3, monthly: 4 } as const;
