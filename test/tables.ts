import { TableDocument } from '../src/config/loading/document';
import { GameData } from '../src/config/loading/gameData';

const escaped = (value: unknown): string => String(value).replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** Gives a test game data of its own: rows by table, with the columns that matter to it. */
export function setTables(tables: Record<string, object[]>): void {
  const element = (name: string, content: string) => `<${name}>${content}</${name}>`;
  const rowOf = (row: object) =>
    element(
      'row',
      Object.entries(row)
        .map(([column, value]) => element(column, escaped(value)))
        .join(''),
    );
  const all = Object.entries(tables).map(([name, rows]) => element(name, rows.map(rowOf).join('')));
  GameData.instance.documents[1] = new TableDocument(element('root', element('sdata', all.join(''))));
}
