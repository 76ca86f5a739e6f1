// The board as server and client know it.

export const COLUMNS = 5;
export const CELLS = 7 * COLUMNS;

/** What lies on a cell; nothing if no kind is told. */
export const Kinds = {
  start: 1,
  guard: 2,
  stone: 3,
  box: 4,
  goldBox: 5,
  trap: 6,
  probe: 7,
  weak: 8,
  strong: 9,
  pet: 10,
} as const;
export const fights: readonly number[] = [Kinds.guard, Kinds.weak, Kinds.strong];
/** Kinds that stay when the player comes: the figure stands beside them. */
export const staying: readonly number[] = [...fights, Kinds.stone, Kinds.goldBox, Kinds.pet];

/** A cell is covered; a probe shows what lies on it; it was walked to, and that still lies there; nothing is left. */
export const [COVERED, SEEN, OPEN, DONE] = [0, 1, 2, 3];
