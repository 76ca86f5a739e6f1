/**
 * Things that players can do a limited number of times a day: rows of the table "vip_permission". A higher VIP level
 * allows more. The daily dungeons have the numbers 1 to 4.
 */
export const Attempts = {
  worldBoss: 6,
  quickClaims: 7,
  boats: 8,
  garden: 9,
  arena: 10,
  ladder: 11,
  mines: 12,
  siege: 13,
  pedlar: 15,
  /** This one counts percents, not attempts. */
  idleGains: 16,
  gauntlet: 17,
  contest: 18,
  mysteryShop: 19,
  energy: 20,
  energyGifts: 21,
  work: 22,
  countryTrial: 23,
  summer: 24,
  hunting: 25,
  expedition: 26,
  climbing: 27,
  destiny: 28,
  /** A right, not a number of times: a VIP level has it or not. */
  skipping: 30,
} as const;

/** Gold for `times` further attempts after `bought` ones were bought today. Each costs more than the one before. */
export const priceOfMore = (
  { price = 0, price_add = 0 }: { price?: number; price_add?: number },
  bought: number,
  times = 1,
): number => times * price + price_add * (times * bought + (times * (times - 1)) / 2);
