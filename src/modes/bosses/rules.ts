/** Beaten bosses needn't be fought again from this level on, or with this VIP level. */
export const SWEEPS = { level: 60, vip: 2 };

/** Bosses that many fight, as "boss_reward" counts them: the world's, and those in the open. */
export const Bosses = { world: 1, open: 2 } as const;
