import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { checkImports, checkWords, checkWork } from './rules';

// Checks what the house is built on, and prints a line for each fault: where it is and what to do.

const notOurs = ['node_modules', 'dist', 'resource', '.cache', '.git'];

function* filesIn(folder: string): Generator<string> {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name);
    if (notOurs.includes(path)) continue;
    if (entry.isDirectory()) yield* filesIn(path);
    else yield path;
  }
}

const isText = /\.(?:ts|mjs|json|md|html|txt|svg|xml)$|^\.[^/]+$|^\.ci\//;
const isClient = /^src\/(?!.*\.test\.ts$).*\.ts$/;

const faults = [...filesIn('.')].flatMap((file) => {
  if (!isText.test(file)) return checkWords(file, '');
  const text = readFileSync(file, 'utf8');
  return [
    ...checkWords(file, text),
    ...(isClient.test(file) ? [...checkImports(file, text), ...checkWork(file, text)] : []),
  ];
});
for (const fault of faults) console.error(fault);
process.exitCode = faults.length ? 1 : 0;
