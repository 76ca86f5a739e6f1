/**
 * What a cheap phone can bear: megabytes until a new player can play, and files for each screen that is opened for the
 * first time.
 */
export const MOST_MEGABYTES = 1.4;
export const MOST_FILES = 12;
