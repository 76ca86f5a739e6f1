import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { PictureOf } from '../art/pictures';

/** What a file in content/tables/ exports by default. */
export interface Table {
  /** The name by which the client asks for it: "goods". */
  table: string;
  /** The document that holds the table. Part 1 is there from the first moment, the others with the login. */
  part: 1 | 2 | 3 | 4;
  rows: readonly Readonly<Record<string, string | number | undefined>>[];
  /** Pictures that only these rows name: `{ sword_3: ['broadsword', 'purple'] }` is what `pic: 'sword_3'` shows. */
  pictures?: Record<string, PictureOf>;
}

/** What a file in content/texts/ exports; "[br]" breaks a line, {0}, {1} ... are places for values. */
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

/** Only these tables bring pictures: a change of another one doesn't wait until pictures are drawn again. */
export const picturedTables = filesIn('content/tables').filter((file) =>
  readFileSync(file, 'utf8').includes('pictures'),
);

/** Every table; files without a default export only help the others. */
export async function readTables(files = filesIn('content/tables')): Promise<From<Table>[]> {
  const modules = await read<{ default?: Table }>(files);
  return modules.flatMap(([file, { default: table }]) => (table ? [{ ...table, file }] : []));
}

export async function readTexts(): Promise<From<Texts>[]> {
  const modules = await read<Texts>(filesIn('content/texts'));
  return modules.map(([file, { texts, errors }]) => ({ texts, errors, file }));
}
