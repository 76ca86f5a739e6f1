/** Number of floors that show together. The last one has a chest. */
export const BLOCK = 5;
