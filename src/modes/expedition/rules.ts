/** Level, or VIP level, from which on all attempts at a daily dungeon can be had at once, without a fight. */
export const SWEEPS = { level: 70, vip: 3 };

/** Stages of a chapter of the expedition. */
export const LENGTH = 10;
