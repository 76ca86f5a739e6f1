// Runs a tool of this folder, which is written in TypeScript: `node tools/run.mjs start`. If packages are missing or
// the lock file has changed, it installs them first. So this file can only use what comes with Node.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { alone } from './lock.mjs';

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

async function install() {
  // Another command may have done it meanwhile.
  if (isInstalled()) return;
  console.log('Installing packages ...');
  const installer = spawn('npm install --no-save --loglevel=error', { shell: true, stdio: 'inherit' });
  const [status] = await once(installer, 'exit');
  if (status !== 0) process.exit(status ?? 1);
}

const { scripts } = JSON.parse(readFileSync('package.json', 'utf8'));
/** The tools that are commands. Other files here are their parts. */
const tools = [...new Set(Object.values(scripts).map((line) => line.split(' ')[2]))];
const [tool] = process.argv.splice(2, 1);
if (!tools.includes(tool)) refuse(`Say which tool: ${tools.join(', ')}. Each one explains itself with --help.`);
const code = readFileSync(`tools/${tool}.ts`, 'utf8');

/** Prints the comment above the tool's code, which says what the tool does and lists its options. */
function tellUse() {
  const [about] = /(?:^\/\/.*\n)+/m.exec(code) ?? [''];
  console.log(about.replace(/^\/\/ ?/gm, '').trim());
}

/** Prints what the user can mend, and ends with an error code, whatever is still running. */
function refuse(fault) {
  console.error(fault);
  process.exit(1);
}

if (process.argv.includes('--help')) {
  tellUse();
  process.exit();
}
const [word] = process.argv.slice(2);
if (word !== undefined && !code.includes('parseArgs('))
  refuse(`This command takes no options, so not "${word}" either.`);

if (!isInstalled()) await alone('.cache/installing', 'Another command installs the packages.', install);

const { register } = await import('tsx/esm/api');
register();
await import(`./${tool}.ts`).catch((error) => {
  const [mistake] = /\bcontent\/(?:tables|texts|lessons)\/[\w/.-]+:\d+/.exec(error.stack) ?? [];
  if (error.name === 'Mistake') refuse(error.message);
  if (mistake) refuse(`${mistake}: ${error.message}`);
  if (!String(error.code).startsWith('ERR_PARSE_ARGS')) throw error;
  console.error(`${error.message}\n`);
  tellUse();
  process.exitCode = 1;
});
