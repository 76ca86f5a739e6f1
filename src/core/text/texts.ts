import { askFeatures } from '../feature';

type Row = Record<string, string | undefined>;

/** Texts of a table by number, where "[br]" breaks a line. `cells` gives a row's number and its text. */
export function readTexts(table: string, cells: (row: Row) => (string | undefined)[]): Map<number, string> {
  const texts = new Map<number, string>();
  for (const row of askFeatures('rows', table) ?? []) {
    const [id, text] = cells(row);
    if (text) texts.set(Number(id), text.replaceAll('[br]', '\n'));
  }
  return texts;
}
