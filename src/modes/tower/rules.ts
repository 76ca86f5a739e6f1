/** Number of floors on the screen. The last one has a chest. */
export const BLOCK = 5;
