/** What belongs to the player, and to no hero, gives each of the line-up a tenth. */
export const SHARE = 0.1;
