/**
 * Takes a text like "[gold:-1:100];[item:106:5]" apart: entries by ";", each in brackets, its fields by ":" or, where it
 * has none, by ",".
 */
export const entriesOf = (text: string | undefined): string[][] =>
  (text ?? '')
    .split(';')
    .filter((entry) => entry.length > 2)
    .map((entry) => entry.slice(1, -1).split(entry.includes(':') ? ':' : ','));

/** The numbers of a text like "0;12;11". */
export const numbersIn = (text: string): number[] => text.split(';').map(Number);
