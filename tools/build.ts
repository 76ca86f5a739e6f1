import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { HOUR } from '../src/engine/units';
import { alone } from './lock.mjs';
import { hashInputs } from './pack/inputs';

// Builds the resource pack and the client, if their sources have changed. `npm start` does this before it serves them.

/** Builds the pack. Its builder knows what has changed. If it fails, it prints why and leaves the old files. */
function buildPack(): Promise<void> {
  return new Promise((resolve) => {
    const builder = spawn(process.execPath, ['--import', 'tsx', 'tools/pack/build.ts'], { stdio: 'inherit' });
    builder.on('exit', (code) => {
      process.exitCode = code ?? 1;
      resolve();
    });
  });
}

async function buildClient(): Promise<void> {
  const memory = '.cache/client.txt';
  const sources = hashInputs(['src', 'index.html', 'vite.config.ts']);
  if (existsSync('dist/manifest.json') && existsSync(memory) && readFileSync(memory, 'utf8') === sources) return;
  console.log('Client: building ...');
  const started = Date.now();
  const { build } = await import('vite');
  await build({ logLevel: 'warn' });
  dropOldScripts();
  mkdirSync('.cache', { recursive: true });
  writeFileSync(memory, sources);
  console.log(`Client: built in ${((Date.now() - started) / 1000).toFixed(1)} s`);
}

/** Deletes scripts of earlier builds after an hour. Until then, a page that is still open may ask for them. */
function dropOldScripts(): void {
  for (const name of readdirSync('dist/js')) {
    const file = `dist/js/${name}`;
    if (Date.now() - statSync(file).mtimeMs > HOUR) rmSync(file);
  }
}

/** Compresses all files that every player waits for, as far as possible. The server has no time for that. */
async function compress(): Promise<void> {
  const { initial, game, later } = JSON.parse(readFileSync('dist/manifest.json', 'utf8'));
  const files = [
    ...[...initial, ...game, ...later].map((name) => `dist/${name}`),
    'resource/default.res.json',
    ...[1, 2, 3, 4].map((part) => `resource/assets/data/data${part}.zip`),
    ...['preload1', '1', 'ui', '2', 'guide', 'first'].map((group) => `resource/assets/group/${group}.bin`),
  ];
  const isOld = (path: string) => !existsSync(`${path}.gz`) || statSync(`${path}.gz`).mtimeMs < statSync(path).mtimeMs;
  const pack = async (path: string) => {
    const data = readFileSync(path);
    writeFileSync(`${path}.br`, await promisify(brotliCompress)(data));
    // Browsers take the better form only from this machine, and phones take this one.
    writeFileSync(`${path}.gz`, await promisify(gzip)(data));
  };
  const old = files.filter(isOld);
  if (old.length) console.log(`Compressing ${old.length} files ...`);
  await Promise.all(old.map(pack));
}

/** Puts a version into the addresses of resources, so that browsers never show an older file of the same name. */
function setVersion(): void {
  const version = hashInputs(['dist/manifest.json', 'resource']);
  writeFileSync('dist/version.js', `globalThis.versionId = '${version}';\n`);
  // The page shows its first pictures before it has loaded version.js, so their addresses get the version here.
  const page = readFileSync('dist/index.html', 'utf8');
  const named = page.replace(
    /<(img|source|link rel="preload") ([^>]*)(?:data-file|srcset|href)="([^"?]*)(?:\?v=\w+)?"/g,
    (_, tag, others, file) => `<${tag} ${others}${tag.startsWith('link') ? 'href' : 'srcset'}="${file}?v=${version}"`,
  );
  writeFileSync('dist/index.html', named);
}

await alone('.cache/client', 'Another command builds the game.', async () => {
  await Promise.all([buildPack(), buildClient()]);
  await compress();
  setVersion();
});
