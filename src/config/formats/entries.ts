/**
 * Reads a text like "[gold:-1:100];[item:106:5]". Entries stand in brackets, with ";" between them. Their fields have
 * ":" between them, or "," in an entry without ":".
 */
export const entriesOf = (text: string | undefined): string[][] =>
  (text ?? '')
    .split(';')
    .filter((entry) => entry.length > 2)
    .map((entry) => entry.slice(1, -1).split(entry.includes(':') ? ':' : ','));

/** The numbers of a text like "0;12;11". */
export const numbersIn = (text: string): number[] => text.split(';').map(Number);
