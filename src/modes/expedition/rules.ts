/** With this level or this VIP level, players can use all attempts for a daily dungeon at once, without a fight. */
export const SWEEPS = { level: 70, vip: 3 };

/** Number of stages in a chapter of the expedition. */
export const LENGTH = 10;
