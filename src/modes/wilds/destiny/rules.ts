/** Number of cells on the board. After the last one comes the first. */
export const CELLS = 100;
/** Number of faces of the die. */
export const FACES = 6;

/** What lies on a cell. */
export const Cells = { item: 1, fight: 2, shop: 3, box: 4 } as const;
