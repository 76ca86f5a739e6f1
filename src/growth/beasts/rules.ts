import { Functions } from '../../config/functions';

/** After this many levels, a beast can't train until its own skill has risen. */
export const LEVELS_PER_SKILL = 5;
/** Progress that makes a level, in hundredths of a percent. */
export const FULL_LEVEL = 10_000;

interface Beast {
  level: number;
  /** Level of the beast's own skill. */
  skill: number;
}

/** Whether the beast's own skill has to rise before the beast can train. */
export const waits = ({ level, skill }: Beast): boolean => level === skill * LEVELS_PER_SKILL;

/** Places for a beast's books. */
export const PLACES = [1, 2, 3, 4, 5, 6];

/** Skills of beasts: their own, and those in books. */
export const [OWN, BOOK] = [1, 2];
export const BEASTS = [1, 2, 3, 4];
/** The function that opens a beast. */
export const beastGate = (beast: number): number => Functions.firstBeast + beast - 1;
/** Type of the bag for books. */
export const BOOK_BAG = 8;
