/*
 * Collects the names that exist, runs the checks of code and tables against them, and returns all
 * faults in one list.
 */
import { readFileSync } from 'node:fs';
import { readTables, readTexts } from '../../content/data/tables';
import { checkCode, checkRows, checkWindows, type Known } from './findings';
import { filesBelow } from './inputs';
import { checkList, checkReferences } from './references';

/**
 * Finds resources, texts and rows that code or tables name and that don't exist. `keys` are the resources that there
 * are.
 */
export async function findMissing(keys: Known['keys']): Promise<string[]> {
  const texts = await readTexts();
  const tables = await readTables();
  // The two added names count as tables even if `readTables` doesn't give them.
  const known: Known = {
    keys,
    texts: new Set(texts.flatMap((file) => Object.keys(file.texts ?? {}))),
    errors: new Set(texts.flatMap((file) => Object.keys(file.errors ?? {}))),
    tables: new Set(['client_language', 'client_error', ...tables.map(({ table }) => table)]),
  };
  // The folders are relative, so the process must run in the folder that has both. Tests are left
  // out, so names made up there aren't reported.
  const code = ['src', 'server']
    .flatMap(filesBelow)
    .filter((path) => path.endsWith('.ts') && !path.endsWith('.test.ts'));
  return [
    ...code.flatMap((path) => checkCode(path, readFileSync(path, 'utf8'), known)),
    ...checkRows(tables, known, (path) => readFileSync(path, 'utf8')),
    ...checkWindows(tables, known),
    ...checkReferences(tables),
    ...checkList(tables),
  ];
}
