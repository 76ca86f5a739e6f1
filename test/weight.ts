/** What a cheap phone can bear: until a new player can play, and of files for whatever opens first. */
export const MOST_MEGABYTES = 1.5;
export const MOST_FILES = 12;
