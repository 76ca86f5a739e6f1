import { strToU8, zipSync } from 'fflate';
import type { PackFile } from '../../tools/pack/source';
import { heightOf } from '../figures/posed';
import { type From, joined, readTables, readTexts, type Table, type Texts } from './tables';

const escaped = (value: string | number | undefined): string =>
  String(value).replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/**
 * One file with several tables. An instruction at its beginning gives the length of each table in bytes, so that the
 * client finds each table at once.
 */
export function xmlOf(tables: Table[]): Uint8Array {
  const all = tables.map(({ table, rows }) => {
    const lines = rows.map((row) => {
      // The client reads a missing cell as an empty one, so empty cells are left out.
      const cells = Object.entries(row).filter(([, value]) => value !== '' && value !== undefined);
      return `<row>${cells.map(([name, value]) => `<${name}>${escaped(value)}</${name}>`).join('')}</row>`;
    });
    return `<${table}>${lines.join('')}</${table}>\n`;
  });
  const lengths = all.map((text, k) => `${tables[k].table} ${Buffer.byteLength(text)}`);
  const head = `<?xml version="1.0" encoding="utf-8"?><?tables ${lengths.join(' ')}?>`;
  return strToU8(`${head}<root><sdata>${all.join('')}</sdata></root>`);
}

/** One table with all texts of a kind. It fails if two files use the same id. */
function collect(files: From<Texts>[], kind: 'texts' | 'errors', columns: [string, string]): Table['rows'] {
  const from = new Map<string, string>();
  return files.flatMap((file) =>
    Object.entries(file[kind] ?? {}).map(([id, text]) => {
      if (from.has(id)) throw new Error(`${kind} ${id} stand in ${from.get(id)} and in ${file.file}`);
      from.set(id, file.file);
      return { [columns[0]]: id, [columns[1]]: text };
    }),
  );
}

/**
 * Stores the tables without compression: the server compresses the whole file when it sends it, twice as well as a zip
 * would. All entries have the same time, so that the same data always give the same bytes.
 */
const zipped = (tables: Table[]): Uint8Array =>
  zipSync({ 'sdata/client_sdata.xml': xmlOf(tables) }, { level: 0, mtime: '2020-01-01' });

/**
 * Tables of fighters. The client also needs the heights of their figures. Measuring them draws all figures, so the game
 * server reads these tables without heights.
 */
const fighters = ['hero_list', 'monster_model'];

function withHeights(table: Table): Table {
  if (!fighters.includes(table.table)) return table;
  return { ...table, rows: table.rows.map((row) => ({ ...row, pic_size: heightOf(String(row.pic)) })) };
}

/** All game data: an archive for each of the four parts, and one with everything for the test build. */
export async function archives(): Promise<PackFile[]> {
  const texts = await readTexts();
  const tables: Table[] = [
    { table: 'client_language', part: 1, rows: collect(texts, 'texts', ['id', 'value']) },
    { table: 'client_error', part: 1, rows: collect(texts, 'errors', ['id', 'value']) },
    ...joined(await readTables()).map(withHeights),
  ];
  const archive = (key: string, group: string, content: Table[]): PackFile => ({
    key,
    type: 'zip',
    path: `assets/data/${key.replace('_', '.')}`,
    data: zipped(content),
    groups: [group],
  });
  const parts = [1, 2, 3, 4].map((part) =>
    archive(
      `data${part}_zip`,
      'init',
      tables.filter((table) => table.part === part),
    ),
  );
  return [...parts, archive('data_zip', 'init1', tables)];
}
