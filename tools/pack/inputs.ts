import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

export const digest = (...parts: (string | Uint8Array)[]): string => {
  const hash = createHash('sha1');
  for (const part of parts) hash.update(part).update('\0');
  return hash.digest('hex').slice(0, 20);
};

/** All files in a folder and its subfolders. */
export const filesBelow = (folder: string): string[] =>
  readdirSync(folder, { withFileTypes: true }).flatMap((one) =>
    one.isDirectory() ? filesBelow(join(folder, one.name)) : [join(folder, one.name)],
  );

interface Input {
  hash: string;
  imports: string[];
}
const read = new Map<string, Input>();

/** A hash of files and folders, with everything that they import. Packages count by their version. */
export function hashInputs(paths: string[]): string {
  const seen = new Set<string>();
  const visit = (path: string): void => {
    if (seen.has(path) || !existsSync(path)) return;
    seen.add(path);
    if (statSync(path).isDirectory()) for (const name of readdirSync(path)) visit(join(path, name));
    else for (const other of inputAt(path).imports) visit(other);
  };
  for (const path of paths) visit(normalize(path));
  return digest(...[...seen].sort().map((path) => `${path} ${read.get(path)?.hash ?? ''}`));
}

function inputAt(path: string): Input {
  let input = read.get(path);
  if (!input) {
    const bytes = readFileSync(path);
    input = { hash: digest(bytes), imports: path.endsWith('.ts') ? importsOf(bytes.toString(), dirname(path)) : [] };
    read.set(path, input);
  }
  return input;
}

/** The files that code imports. Types are left out, as they can't change what a source makes. */
function importsOf(code: string, folder: string): string[] {
  const found = code.matchAll(/^(?:import|export)\s(?!type\s)(?:[^'";]*?\sfrom\s)?\s*'([^']+)'/gm);
  return [...found].map(([, name]) => {
    if (name.startsWith('.')) return [`${join(folder, name)}.ts`, join(folder, name)].find((path) => existsSync(path))!;
    const [scope, rest] = name.split('/');
    return join('node_modules', scope.startsWith('@') ? `${scope}/${rest}` : scope, 'package.json');
  });
}
