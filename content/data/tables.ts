import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { PictureOf } from '../art/pictures';

/** What a file in content/tables/ exports by default. */
export interface Table {
  /** The name by which the client asks for the table: "goods". */
  table: string;
  /** The archive that holds the table. The client loads part 1 at its start, and the others with the login. */
  part: 1 | 2 | 3 | 4;
  rows: readonly Readonly<Record<string, string | number | undefined>>[];
  /**
   * Pictures that only this table needs. With `{ sword_3: ['broadsword', 'purple'] }`, a row can say `pic: 'sword_3'`.
   */
  pictures?: Record<string, PictureOf>;
}

/**
 * What a file in content/texts/ exports. In a text "[br]" breaks the line, and {0}, {1} and so on are places for
 * values.
 */
export interface Texts {
  /** Texts by the id that the client asks for. */
  texts?: Record<number, string>;
  /** Messages by error code. */
  errors?: Record<number, string>;
}

export type From<T> = T & { file: string };

function filesIn(folder: string): string[] {
  const names = existsSync(folder) ? readdirSync(folder) : [];
  return names.filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts')).map((name) => `${folder}/${name}`);
}

const read = <T>(files: string[]): Promise<[file: string, module: T][]> =>
  Promise.all(files.map(async (file): Promise<[string, T]> => [file, await import(pathToFileURL(resolve(file)).href)]));

/** Tables that bring pictures. A change of any other table doesn't draw the pictures again. */
export const picturedTables = filesIn('content/tables').filter((file) =>
  readFileSync(file, 'utf8').includes('pictures'),
);

/** All tables. Files without a default export only help others. */
export async function readTables(files = filesIn('content/tables')): Promise<From<Table>[]> {
  const modules = await read<{ default?: Table }>(files);
  return modules.flatMap(([file, { default: table }]) => (table ? [{ ...table, file }] : []));
}

/**
 * Joins the rows of tables that stand in several files. The joined table belongs to the part that its first file names.
 */
export function joined(files: Table[]): Table[] {
  const tables = new Map<string, Table>();
  for (const { table, part, rows } of files) {
    const first = tables.get(table);
    tables.set(table, first ? { ...first, rows: [...first.rows, ...rows] } : { table, part, rows });
  }
  return [...tables.values()];
}

export async function readTexts(): Promise<From<Texts>[]> {
  const modules = await read<Texts>(filesIn('content/texts'));
  return modules.map(([file, { texts, errors }]) => ({ texts, errors, file }));
}
