import { readFileSync } from 'node:fs';
import { readTables, readTexts } from '../../content/data/tables';
import './build';
import { checkCode, checkRows, checkWindows, type Known } from './findings';
import { filesBelow } from './inputs';
import { MEMORY, type Memory } from './plan';
import { checkList, checkReferences } from './references';

// Says where code or tables name a resource, a text or a row that the pack lacks.

const { modules }: Memory = JSON.parse(readFileSync(MEMORY, 'utf8'));
const entries = Object.values(modules).flatMap(({ made }) => Object.values(made).flatMap(({ entries }) => entries));
const texts = await readTexts();
const tables = await readTables();
const known: Known = {
  keys: new Set(
    entries.flatMap(({ key, type, frames }) => [
      key,
      ...(frames?.split(',').map((frame) => (type === 'pictures' ? frame : `${key}.${frame}`)) ?? []),
    ]),
  ),
  texts: new Set(texts.flatMap((file) => Object.keys(file.texts ?? {}))),
  errors: new Set(texts.flatMap((file) => Object.keys(file.errors ?? {}))),
  tables: new Set(['client_language', 'client_error', ...tables.map(({ table }) => table)]),
};

const code = filesBelow('src').filter((path) => path.endsWith('.ts') && !path.endsWith('.test.ts'));
const findings = [
  ...code.flatMap((path) => checkCode(path, readFileSync(path, 'utf8'), known)),
  ...checkRows(tables, known, (path) => readFileSync(path, 'utf8')),
  ...checkWindows(tables, known),
  ...checkReferences(tables),
  ...checkList(tables),
];
for (const finding of findings) console.error(finding);
console.log(`${code.length} files and ${tables.length} tables checked, ${findings.length} things missing`);
if (findings.length) process.exitCode = 1;
