import { askFeatures } from '../feature';

type Row = Record<string, string | undefined>;

/**
 * Reads the texts of a table, by their numbers. "[br]" becomes a line break. `cells` returns the number and the text of
 * a row.
 */
export function readTexts(table: string, cells: (row: Row) => (string | undefined)[]): Map<number, string> {
  const texts = new Map<number, string>();
  for (const row of askFeatures('rows', table) ?? []) {
    const [id, text] = cells(row);
    if (text) texts.set(Number(id), text.replaceAll('[br]', '\n'));
  }
  return texts;
}
