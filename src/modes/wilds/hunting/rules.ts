/** The id of the function that opens a hunting ground is this number plus that of the ground. */
export const GROUND = 106;
