// Runs a tool of this folder, which is written in TypeScript: `node tools/run.mjs start`. If packages are missing or
// the lock file has changed, it installs them first. So this file can only use what comes with Node.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

/** Packages by path, as a lock file lists them. npm keeps such a file of what is installed. */
const packages = (lock) => (existsSync(lock) ? JSON.parse(readFileSync(lock, 'utf8')).packages : {});

function isInstalled() {
  const there = packages('node_modules/.package-lock.json');
  return Object.entries(packages('package-lock.json')).every(
    ([place, { version, optional }]) =>
      place === '' || there[place]?.version === version || (optional && !there[place]),
  );
}

const [tool] = process.argv.splice(2, 1);
/** Prints the comment above a tool's code, which says what the tool does and lists its options. */
function tellUse() {
  const [about] = /(?:^\/\/.*\n)+/m.exec(readFileSync(`tools/${tool}.ts`, 'utf8')) ?? [''];
  console.log(about.replace(/^\/\/ ?/gm, '').trim());
}

if (process.argv.includes('--help')) {
  tellUse();
  process.exit();
}

if (!isInstalled()) {
  console.log('Installing packages ...');
  const { status } = spawnSync('npm install --no-save --loglevel=error', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}

const { register } = await import('tsx/esm/api');
register();
await import(`./${tool}.ts`).catch((error) => {
  const [mistake] = /\bcontent\/(?:tables|texts|lessons)\/[\w/.-]+:\d+/.exec(error.stack) ?? [];
  if (mistake) {
    console.error(`${mistake}: ${error.message}`);
    process.exit(1);
  }
  if (!String(error.code).startsWith('ERR_PARSE_ARGS')) throw error;
  console.error(`${error.message}\n`);
  tellUse();
  process.exitCode = 1;
});
