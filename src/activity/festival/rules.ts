/** Chests on the summer beach, free or for gold: types of the table "hd_summer_monster". */
export const [FREE, PAID] = [3, 4];
