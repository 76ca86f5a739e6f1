/** Chests on the summer beach, free or for gold: types of the table "hd_summer_monster". */
export const [FREE, PAID] = [3, 4];

/** Steps of the feast that are shown together; the last of them has a chest. */
export const STEPS_SHOWN = 5;

/** Faces of the nine cards that lie there before a climber's fight: each takes so many twentieths from the foes. */
export const climbersCards = [1, 1, 2, 2, 3, 3, 3, 4, 4];

/** How much more lucky slips each layer brings than the one below it. */
const HIGHER = 0.03;
/** Lucky slips for a layer that was climbed or swept. The farther a player has come on the road and up here, the more. */
export const slipsFor = ({ dungeonId }: { dungeonId: number }, layer: number): number =>
  Math.round(((60 + dungeonId) / 5) * (1 + HIGHER * (layer - 1)));
