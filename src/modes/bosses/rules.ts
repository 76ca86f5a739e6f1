/** Beaten bosses needn't be fought again from this level on, or with this VIP level. */
export const SWEEPS = { level: 60, vip: 2 };
