/** Cells of the board, which runs in a circle. */
export const CELLS = 100;
/** Faces of the die. */
export const FACES = 6;
