/** Chests on the summer beach, free or for gold: types of the table "hd_summer_monster". */
export const [FREE, PAID] = [3, 4];
/** Kinds of requests: the whole beach, a new beach for gold, or the next guest of a lane. */
export const [WHOLE_BEACH, NEW_BEACH, NEXT_IN_LANE] = [1, 2, 3];

/** How many layers of the hill are shown together. The last of them is no harder than the one before. */
export const STEPS_SHOWN = 5;
