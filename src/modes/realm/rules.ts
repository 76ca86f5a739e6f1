/** Points of each stage. Their numbers run on from stage to stage. */
export const POINTS = 60;
