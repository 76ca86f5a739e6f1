// Runs a tool of this folder, written in TypeScript: `node tools/run.mjs start`. On a fresh machine, and after the
// lock file changed, it installs the packages first; so this file uses only what Node brings.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

/** Packages by place, as a lock file lists them. npm keeps one of what is installed. */
const packages = (lock) => (existsSync(lock) ? JSON.parse(readFileSync(lock, 'utf8')).packages : {});

function isInstalled() {
  const there = packages('node_modules/.package-lock.json');
  return Object.entries(packages('package-lock.json')).every(
    ([place, { version, optional }]) =>
      place === '' || there[place]?.version === version || (optional && !there[place]),
  );
}

if (!isInstalled()) {
  console.log('Installing packages ...');
  const { status } = spawnSync('npm install --no-save --loglevel=error', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}

const [tool] = process.argv.splice(2, 1);
/** What a tool does, and its options, stand in the comment above its code. */
function tellUse() {
  const [about] = /(?:^\/\/.*\n)+/m.exec(readFileSync(`tools/${tool}.ts`, 'utf8')) ?? [''];
  console.log(about.replace(/^\/\/ ?/gm, '').trim());
}

if (process.argv.includes('--help')) tellUse();
else {
  const { register } = await import('tsx/esm/api');
  register();
  await import(`./${tool}.ts`).catch((error) => {
    const [mistake] = /\bcontent\/(?:tables|texts|lessons)\/[\w/.-]+:\d+/.exec(error.stack) ?? [];
    if (mistake) {
      console.error(`${mistake}: ${error.message}`);
      process.exit(1);
    }
    if (!error.code?.startsWith('ERR_PARSE_ARGS')) throw error;
    console.error(`${error.message}\n`);
    tellUse();
    process.exitCode = 1;
  });
}
