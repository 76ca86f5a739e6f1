/** The most stages that a city has. */
export const STAGES = 40;
/** Marks a stage with a chest. */
export const CHEST = 1;
/** Marks a stage that opens a function. */
export const OPENS = 2;
