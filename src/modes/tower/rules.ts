/** Floors that are shown together; the last one has a chest. */
export const BLOCK = 5;
