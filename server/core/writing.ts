// What players write is shown to others. Some signs show nothing, some look like others, and marks pile up on one letter
// until they cover the lines around it.

/** A name's letters are all seen, and stand in one line. U+2800 is a sign for the blind without any dots. */
const unfitForNames = /[\p{C}\p{M}\p{Default_Ignorable_Code_Point}\p{Zl}\p{Zp}\u2800]/u;
export const fitsAsName = (name: string): boolean => name === name.trim() && !unfitForNames.test(name);

/** How a name looks: equal for names that can hardly be told apart, such as those with another kind of space in them. */
export const looksOf = (name: string): string => name.normalize('NFKC').replace(/\s/g, '');

const blank = /^[\p{Cc}\p{Cf}\p{M}\p{Default_Ignorable_Code_Point}\s\u2800]*$/u;
/** What ends a line, or turns the direction of all that follows. */
const breaks = /[\s\p{Cc}\u202a-\u202e\u2066-\u2069]+/gu;
const piles = /(\p{M}{2})\p{M}+/gu;

/** A text as one line without empty ends; empty if nobody could see it. */
export const asLine = (text: string): string =>
  blank.test(text) ? '' : text.replace(breaks, ' ').replace(piles, '$1').trim();
