/** Chests on the summer beach, free or for gold: types of the table "hd_summer_monster". */
export const [FREE, PAID] = [3, 4];

/** Steps of the feast that are shown together; the last of them has a chest. */
export const STEPS_SHOWN = 5;

/** Faces of the nine cards that lie there before a climber's fight; one of them has the best of two others. */
export const climbersCards = [1, 1, 2, 2, 3, 3, 4, 4, 5];

interface Luck {
  /** Percent that the foes lose of their attack and defence. */
  weaker?: number;
  /** Percent that the team gains. */
  stronger?: number;
  /** How many times the lucky slips are paid. */
  slips?: number;
  /** The team's great skills are ready from the first blow on. */
  isFurious?: boolean;
}

/** What a card does in the fight that it is carried into, by its face. */
export const climbersLuck: Record<number, Luck> = {
  1: { weaker: 20 },
  2: { stronger: 15 },
  3: { isFurious: true },
  4: { slips: 2 },
  5: { slips: 3, isFurious: true },
};

/** How many more lucky slips each layer brings than the one below it, in parts of what the first one brings. */
const MORE_PER_LAYER = 0.12;
/** Lucky slips for a layer that was climbed or swept. The farther a player has come on the road and up here, the more. */
export const slipsFor = ({ dungeonId }: { dungeonId: number }, layer: number): number =>
  Math.round((40 + dungeonId / 12) * (1 + MORE_PER_LAYER * (layer - 1)));

/** How many beasts the crackers of an evening drive off, at least. */
export const BEASTS_PER_DAY = 2;
