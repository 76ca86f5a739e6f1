/** Cells of the board, which runs in a circle. */
export const CELLS = 100;
/** Faces of the die. */
export const FACES = 6;

/** What lies on a cell. */
export const Cells = { item: 1, fight: 2, shop: 3, box: 4 } as const;
