import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const clientSources = ['src', 'index.html', 'vite.config.ts', 'tsconfig.json', 'package-lock.json'];

/** Builds the resource pack, which knows by itself what changed, and the client where its sources did. */
export async function build(): Promise<void> {
  await Promise.all([run('tools/pack/build.ts'), buildClient()]);
  // Resource addresses carry this text, so that nobody is shown an older file of the same name.
  writeFileSync(
    'dist/version.js',
    `globalThis.versionId = '${fingerprint(['dist/manifest.json', 'resource'], stamp)}';\n`,
  );
}

async function buildClient(): Promise<void> {
  const builtFrom = '.cache/client.txt';
  const sources = fingerprint(clientSources, readFileSync);
  if (existsSync('dist/manifest.json') && existsSync(builtFrom) && readFileSync(builtFrom, 'utf8') === sources) return;
  console.log('Building the client ...');
  const { build } = await import('vite');
  await build({ logLevel: 'warn' });
  dropOldScripts();
  mkdirSync('.cache', { recursive: true });
  writeFileSync(builtFrom, sources);
}

/** Scripts of earlier builds stay for an hour: a page that is open may still ask for them. */
function dropOldScripts(): void {
  for (const file of filesOf('dist/js')) if (Date.now() - statSync(file).mtimeMs > 3_600_000) rmSync(file);
}

/** Runs a tool of its own process, whose output goes to ours. */
function run(tool: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, ['--import', 'tsx', tool], { stdio: 'inherit' });
    child.on('exit', (code) => (code === 0 ? resolve() : reject(new Error(`${tool} failed`))));
  });
}

function fingerprint(paths: string[], read: (file: string) => string | Buffer): string {
  const hash = createHash('sha256');
  for (const file of paths.flatMap(filesOf)) hash.update(file).update(read(file));
  return hash.digest('hex').slice(0, 12);
}

const stamp = (file: string) => `${statSync(file).size} ${statSync(file).mtimeMs}`;

/** A file as it stands, a folder with everything below it. */
export function filesOf(path: string): string[] {
  if (!existsSync(path)) return [];
  if (statSync(path).isFile()) return [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => filesOf(join(path, name)));
}
