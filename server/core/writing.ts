// Players see what others write. Some characters are invisible, some look like others, and marks can pile up on one
// letter until they cover the lines around it.

/**
 * Characters that a name can't have: invisible ones, marks that pile up, and line breaks. U+2800 is a braille sign
 * without dots.
 */
const unfitForNames = /[\p{C}\p{M}\p{Default_Ignorable_Code_Point}\p{Zl}\p{Zp}\u2800]/u;
export const fitsAsName = (name: string): boolean => name === name.trim() && !unfitForNames.test(name);

const blank = /^[\p{Cc}\p{Cf}\p{M}\p{Default_Ignorable_Code_Point}\s\u2800]*$/u;
/** Characters that end a line, or change the direction of the writing behind them. */
const breaks = /[\s\p{Cc}\u202a-\u202e\u2066-\u2069]+/gu;
const piles = /(\p{M}{2})\p{M}+/gu;

/** A text as one line, without spaces at its ends. Empty if nobody could see it. */
export const asLine = (text: string): string =>
  blank.test(text) ? '' : text.replace(breaks, ' ').replace(piles, '$1').trim();
