import { spawn } from 'node:child_process';
import { parseArgs } from 'node:util';
import { getBrowser } from './browser';

// Runs every check: those that need nothing built at once, the others as soon as what they need is there.
//   --quick    only those that need nothing built: types, format and lint, the rules of this repo

const { quick } = parseArgs({ options: { quick: { type: 'boolean' } } }).values;

const total = { passed: 0, failed: 0 };

/** Runs a command and tells how it went. Its output is shown where it failed, with `help` behind it. */
async function check(name: string, command: string, help = ''): Promise<void> {
  const started = Date.now();
  const { code, output } = await run(command);
  const { passed, failed } = countOf(output, code);
  total.passed += passed;
  total.failed += failed;
  const seconds = ((Date.now() - started) / 1000).toFixed(1);
  console.log(`${failed ? 'FAILED' : 'ok    '} ${name}: ${passed} passed, ${failed} failed, ${seconds} s`);
  if (failed) console.log(output + help);
}

function run(command: string): Promise<{ code: number; output: string }> {
  return new Promise((resolve) => {
    const child = spawn(command, { shell: true });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

/** The last line that counts tests, as in "Tests  2 failed | 40 passed". A command without one is a single test. */
function countOf(output: string, code: number) {
  const line = output.split('\n').findLast((line) => /\d+ (?:passed|failed)/.test(line));
  const number = (word: string) => Number(line?.match(`(\\d+) ${word}`)?.[1] ?? 0);
  if (!line) return { passed: code ? 0 : 1, failed: code ? 1 : 0 };
  return { passed: number('passed'), failed: code ? Math.max(1, number('failed')) : 0 };
}

const readsOnly = () => [
  check('types', 'tsc --noEmit -p .'),
  check('format and lint', 'biome check --error-on-warnings', 'npm run fix mends what is FIXABLE.'),
  check('rules', 'node tools/run.mjs checkRules'),
];

function everything(): Promise<void>[] {
  // A machine that has no browser gets one meanwhile. Where that fails, the browser run says so.
  const browser = getBrowser().catch(() => {});
  const built = check('build', 'tsx tools/build.ts');
  return [
    built,
    ...readsOnly(),
    built.then(() => check('resource pack', 'tsx tools/pack/check.ts')),
    // Each worker takes up to a gigabyte; the browser has the other cores, and takes two and a half.
    built.then(() => check('tests', 'vitest run --maxWorkers=75%')),
    // The browser run waits for windows half of its time, so the tests hardly feel it.
    Promise.all([built, browser]).then(() => check('browser', 'tsx test/browser/run.ts')),
  ];
}

await Promise.all(quick ? readsOnly() : everything());

console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
