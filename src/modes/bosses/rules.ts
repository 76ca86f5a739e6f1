/** With this level or this VIP level, players can sweep bosses that they have beaten. */
export const SWEEPS = { level: 60, vip: 2 };

/** Kinds of bosses that many players fight together, as the table "boss_reward" numbers them. */
export const Bosses = { world: 1, open: 2 } as const;
