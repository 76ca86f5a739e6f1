/*
 * Writes a small tree of modules to a temporary folder, edits one file at a time and compares the
 * hashes that `hashInputs` gives for `pack.ts`.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';

/**
 * Each import needs a specifier of its own. A repeated one would return the loaded module, whose
 * `read` map still has the old hashes.
 */
let looks = 0;
/** Hashes the path in a new run of the module, as each run reads a file only once. */
async function hashOf(path: string): Promise<string> {
  const anew = `./inputs.ts?look=${looks++}`;
  const { hashInputs } = await import(anew);
  return hashInputs([path]);
}

test('the hash of a source changes with the files that it imports, but not with imported types', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'inputs-'));
  const write = (name: string, text: string) => writeFileSync(join(folder, name), text);
  write('pack.ts', "import { a } from './near';\nimport type { T } from './types';\n");
  // Neither file is named in `pack.ts`, so the walk must go through `near.ts`, past a re-export
  // and an import over several lines.
  write('near.ts', "export { a } from './far';\nimport {\n  b,\n} from './other';\n");
  for (const name of ['far.ts', 'other.ts', 'types.ts']) write(name, 'export const a = 1;');
  const path = join(folder, 'pack.ts');
  const first = await hashOf(path);
  write('types.ts', 'export type T = 2;');
  expect(await hashOf(path)).toBe(first);
  write('far.ts', 'export const a = 2;');
  const second = await hashOf(path);
  expect(second).not.toBe(first);
  write('other.ts', 'export const b = 2;');
  expect(await hashOf(path)).not.toBe(second);
});
