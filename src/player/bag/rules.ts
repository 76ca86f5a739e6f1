/** What an item does in the bag: its `lbtype`, "type" in the table. */
export const PLAIN = 0;
export const USABLE = 1;
export const BLUEPRINT = 3;
export const REALM = 4;
export const CHOICE = 5;
/** Types of items that give their contents, as many as are used. */
export const usedAsItIs = [USABLE, 6, 7, 8, 9];
