/** Places of a squad: the front comes first, and not all of it may be filled. */
export const [LAST_FRONT, LAST_PLACE, MOST_IN_FRONT] = [7, 11, 5];
/** Points of each stage. Their numbers run on from stage to stage. */
export const POINTS = 60;
