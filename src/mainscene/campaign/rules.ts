/** The most stages that a city has. */
export const STAGES = 40;
/**
 * A hero of the calling that was missing in the last defeat helps more than his power says: the team then needs less
 * power, by this part of what is enough.
 */
export const SPARED_SHARE = 0.05;
/** Percent of the foes' health. If a lost fight has left no more than this, players needn't hear of missing power. */
export const ALMOST_PERCENT = 5;
/** Marks a stage with a chest. */
export const CHEST = 1;
/** Marks a stage that opens a function. */
export const OPENS = 2;
