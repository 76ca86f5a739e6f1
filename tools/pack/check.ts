import { readFileSync } from 'node:fs';
import { readTables, readTexts } from '../../content/data/tables';
import type { ResourceEntry } from '../../src/engine/resources';
import './build';
import { checkCode, checkRows, checkWindows, type Known } from './findings';
import { filesBelow } from './inputs';
import { OUT } from './plan';
import { checkReferences } from './references';

// Says where code or tables name a resource, a text or a row that the pack lacks.

const { resources } = JSON.parse(readFileSync(`${OUT}/default.res.json`, 'utf8'));
const texts = await readTexts();
const tables = await readTables();
const known: Known = {
  keys: new Set(
    resources.flatMap(({ name, type, subkeys }: ResourceEntry) => [
      name,
      ...(subkeys?.split(',').map((frame) => (type === 'pictures' ? frame : `${name}.${frame}`)) ?? []),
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
];
for (const finding of findings) console.error(finding);
console.log(`${code.length} files and ${tables.length} tables checked, ${findings.length} things missing`);
if (findings.length) process.exitCode = 1;
