// The board, as far as both server and client know it.

export const COLUMNS = 5;
export const CELLS = 7 * COLUMNS;

/** What lies on a cell. An empty cell has no kind. */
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
export const fightKinds: readonly number[] = [Kinds.guard, Kinds.weak, Kinds.strong];
/** Kinds that stay on their cell when the player comes. The figure then stands beside it. */
export const staying: readonly number[] = [...fightKinds, Kinds.stone, Kinds.goldBox, Kinds.pet];

/**
 * States of a cell. COVERED: the player knows nothing of it. SEEN: a probe has shown its content. OPEN: the player has
 * come, and the content is still there. DONE: the cell is free.
 */
export const [COVERED, SEEN, OPEN, DONE] = [0, 1, 2, 3];
