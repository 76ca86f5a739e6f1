/** Chests on the summer beach, free or for gold: types of the table "hd_summer_monster". */
export const [FREE, PAID] = [3, 4];

/** How many layers of the hill are shown together. The last of them is no harder than the one before. */
export const STEPS_SHOWN = 5;
