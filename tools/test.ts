import { spawn } from 'node:child_process';
import { parseArgs } from 'node:util';
import { getBrowser, hasWebKit } from './browser';

// npm test runs all checks. Those that need no build run at once, the others as soon as what they need is built.
// npm run check runs only those that need no build: types, format and lint, and the rules of this repo.
// npx vitest run src/player/bag runs the tests of one folder or file.

const { quick } = parseArgs({ options: { quick: { type: 'boolean' } } }).values;

const total = { passed: 0, failed: 0 };

/** Runs a command and prints its result. If it has failed, its output and `help` follow. */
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

/**
 * Reads how many tests have passed and failed from the last line that counts them, such as "Tests  2 failed | 40
 * passed". A command without such a line counts as one test.
 */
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
  // Installs a browser meanwhile, if the machine has none. If that fails, the browser run reports it.
  const browser = getBrowser().catch(() => {});
  const webKit = browser.then(hasWebKit);
  const built = check('build', 'tsx tools/build.ts');
  return [
    built,
    ...readsOnly(),
    built.then(() => check('resource pack', 'tsx tools/pack/check.ts')),
    // Each worker needs up to a gigabyte and a half. The browser uses the other cores, and needs two and a half gigabytes.
    built.then(() => check('tests', 'vitest run --maxWorkers=60%')),
    // The browser run mostly waits for windows, so it hardly slows the tests down.
    Promise.all([built, browser]).then(() => check('browser', 'tsx test/browser/run.ts')),
    Promise.all([webKit, built]).then(([isThere]) =>
      isThere
        ? check('WebKit', 'xvfb-run -a tsx test/browser/webkit.ts')
        : console.log('skipped WebKit: this machine has none, and could not install it'),
    ),
  ];
}

await Promise.all(quick ? readsOnly() : everything());

console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
