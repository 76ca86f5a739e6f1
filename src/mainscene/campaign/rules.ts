/** The most stages that a city has. */
export const STAGES = 40;
/** What part of the power that would be enough a team is spared which has grown where it gave way. */
export const SPARED_SHARE = 0.05;
/** Percent of the foes' health: whoever has left no more of it was as good as there, and needn't hear of power that is missing. */
export const ALMOST_PERCENT = 5;
/** Marks a stage with a chest. */
export const CHEST = 1;
/** Marks a stage that opens a function. */
export const OPENS = 2;
