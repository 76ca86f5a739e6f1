/** What an item does in the bag. The table calls it "type", and the code `lbtype`. */
export const PLAIN = 0;
export const USABLE = 1;
export const BLUEPRINT = 3;
export const REALM = 4;
export const CHOICE = 5;
/** Types of items that are simply used, several at once if the player likes. */
export const usedAsItIs = [USABLE, 6, 7, 8, 9];
