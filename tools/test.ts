import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync } from 'node:fs';

// Runs every check: those that need nothing built at once, the others as soon as what they need is there.

interface Result {
  name: string;
  passed: number;
  failed: number;
}
const results: Result[] = [];

/** Runs a command and tells how it went. Its output is shown where it failed. */
async function check(name: string, command: string, count = (code: number) => ({ passed: +!code, failed: +!!code })) {
  const started = Date.now();
  const { code, output } = await run(command);
  const { passed, failed } = count(code);
  results.push({ name, passed, failed });
  const seconds = ((Date.now() - started) / 1000).toFixed(1);
  console.log(`${failed ? 'FAILED' : 'ok    '}  ${name}  (${passed} passed, ${failed} failed, ${seconds} s)`);
  if (failed) console.log(output);
}

function run(command: string): Promise<{ code: number; output: string }> {
  return new Promise((resolve) => {
    const child = spawn(command, {
      shell: true,
      env: { ...process.env, FORCE_COLOR: process.stdout.isTTY ? '1' : '0' },
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

/** Counts single tests, and the run itself where it broke outside of them. */
function countTests(code: number) {
  const { numPassedTests: passed, numFailedTests: failed } = JSON.parse(readFileSync('.cache/tests.json', 'utf8'));
  return { passed, failed: code && !failed ? 1 : failed };
}

mkdirSync('.cache', { recursive: true });
const built = check('build', 'tsx tools/build.ts');
await Promise.all([
  check('types', 'tsc --noEmit -p .'),
  check('format and lint', 'biome check --error-on-warnings'),
  check('floors', 'tsx tools/floors.ts'),
  built.then(() => check('resource pack', 'tsx tools/pack/check.ts')),
  built
    .then(() =>
      check('tests', 'vitest run --reporter=default --reporter=json --outputFile=.cache/tests.json', countTests),
    )
    .then(() => check('browser', 'tsx test/browser/run.ts')),
]);

const sum = (key: 'passed' | 'failed') => results.reduce((total, result) => total + result[key], 0);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = sum('failed') ? 1 : 0;
