/** A squad has the places of a line-up, of which not all in front may be filled. */
export const MOST_IN_FRONT = 5;
/** Points of each stage. Their numbers run on from stage to stage. */
export const POINTS = 60;
