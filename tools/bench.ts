import { availableParallelism, loadavg } from 'node:os';
import { createServer } from 'vite';
import { dependencies } from '../package.json';
import { serve } from '../server/serve';
import { UI_ID_BACKPACK, UI_ID_RECRUIT, UI_ID_ROLE } from '../src/core/constants';
import { openWindow } from '../test/bench/openings';
import { openEverything, openOnPhone, returnOnPhone, startOnPhone } from '../test/bench/phone';
import { MOST_FILES, MOST_MEGABYTES } from '../test/weight';
import { startBrowser } from './browser';
import './build';

// Compares the client's speed with the least time that its work could take. Prints the ratios and the marks that they
// should reach.
// It takes twelve minutes, and nothing else should run on the machine: it prints how busy the machine was. If a value
// is measured in several rounds, the quickest round counts, and the slowest is printed beside it. If the two are far
// apart, another program has disturbed the run. So a missed mark is printed, but isn't an error.
// A virtual machine may need ten times as long as a phone for memory that it uses for the first time. The starts then
// take up to a second too long. Large pages mend that, but with them the page seems to use 150 MB more. As root:
// for f in /sys/kernel/mm/transparent_hugepage/{,hugepages-*/}{,shmem_}enabled; do echo always > $f; done

// No page may load again while it is measured. So files aren't watched, and all packages are named here.
const game = await serve({ port: 0 });
const sources = await createServer({
  server: {
    port: 0,
    hmr: false,
    watch: null,
    proxy: { '^/(api|openapi|websocket)\\b': { target: game.url, ws: true } },
  },
  optimizeDeps: { include: Object.keys(dependencies), noDiscovery: true },
  // Silent, as it would otherwise print a line for every page that is closed.
  logLevel: 'silent',
});
await sources.listen();
const browser = await startBrowser();
const openPage = async (path: string) => {
  const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
  // The client consists of a thousand files here. On a busy machine they take a while.
  page.setDefaultTimeout(180_000);
  await page.goto(sources.resolvedUrls!.local[0] + path);
  return page;
};
const page = await openPage('test/bench/');

/** Runs a function of test/bench/ in the browser. */
const inPage = (file: string, name: string): Promise<number> =>
  page.evaluate(async ([file, name]) => (await import(`/test/bench/${file}.ts`))[name](), [file, name]);

const row = (...cells: string[]) => console.log(`| ${cells.join(' | ')} |`);

let missed = 0;

/** Measures something and prints it. `mark` is the highest value that is good enough. */
async function measure(measured: string, against: string, run: Promise<number | number[]>, mark?: number) {
  const rounds = [await run].flat();
  const value = Math.min(...rounds);
  const isMissed = mark !== undefined && value > mark;
  if (isMissed) missed++;
  const slowest = rounds.length > 1 ? Math.max(...rounds).toFixed(2) : '';
  row(measured, against, value.toFixed(2), slowest, mark ? `at most ${mark}${isMissed ? ': MISSED' : ''}` : '');
}

console.log(`\n${loadavg()[0].toFixed(1)} of ${availableParallelism()} processors were at work in the minute before.`);
row('measured', 'against', 'figure', 'slowest round', 'mark');
row('---', '---', '---', '---', '---');
const frame = 'one frame at 60 a second';
await measure(
  'frame time of a skinned, scrolling list of 500 cells',
  'the same sprites and texts placed by hand',
  inPage('list', 'scrollList'),
  1.2,
);
await measure(
  'frame time of a fight of 14, with blows and digits',
  'the same sprites moved by hand',
  inPage('battle', 'fightOn'),
  1.3,
);
// This player gets no gift or notice, so nothing covers the window.
const opening = openWindow(() => openPage('?tool=1&account=day7'));
await measure(
  'first opening of a window with 60 parts',
  frame,
  opening.then(({ first }) => first),
  6,
);
await measure(
  'opening it again',
  frame,
  opening.then(({ again }) => again),
  1,
);
await measure(
  'decoding 10,000 reply frames of 2 kB, a third compressed',
  'the libraries alone on the same bytes',
  inPage('frames', 'decodeFrames'),
  1.15,
);
await measure(
  'reading all tables of a 10 MB document into records',
  "the browser's own parser making its tree",
  inPage('tables', 'readTables'),
);
// Node can't read all of the client's sources by itself.
const memory = (await sources.ssrLoadModule('/test/bench/memory.ts')) as typeof import('../test/bench/memory');
await measure('heap after opening everything 100 times', 'after 10 times', memory.reopenAll(), 1.05);
const start = startOnPhone(browser, game.url);
await measure(
  'megabytes until a new player can play',
  '',
  start.then(({ megabytes }) => megabytes),
  MOST_MEGABYTES,
);
await measure(
  'requests until then',
  '',
  start.then(({ requests }) => requests),
  40,
);
// Closed, as the pages share one process for the graphics card.
await page.close();
const all = openEverything(browser, game.url);
await measure(
  'files that one more screen needs at most',
  '',
  all.then(({ files }) => files),
  MOST_FILES,
);
await measure(
  'megabytes of the page after every screen, twice',
  '',
  all.then(({ megabytes }) => megabytes),
  600,
);
// On a busy machine these times are longer, although the phone's speed is always the same.
const phone = 'a cheap phone outdoors';
await measure(
  'seconds until a new player can play',
  phone,
  start.then(({ seconds }) => seconds),
  3,
);
await measure('seconds until one who returns can play', phone, returnOnPhone(browser, game.url), 2);
for (const [id, name] of [
  [UI_ID_ROLE, 'heroes'],
  [UI_ID_BACKPACK, 'the bag'],
  [UI_ID_RECRUIT, 'recruitment'],
]) {
  for (const [after, when] of [
    [0, 'at once'],
    [5, 'after a look around'],
  ] as const) {
    const opening = openOnPhone(browser, game.url, id, after);
    await measure(
      `seconds to open ${name} ${when}`,
      phone,
      opening.then(({ first }) => first),
      0.5,
    );
    await measure(
      'and again',
      phone,
      opening.then(({ again }) => again),
      0.2,
    );
  }
}

console.log(
  missed ? `\n${missed} marks missed: measure again, on a machine that does nothing else.` : '\nNo mark missed.',
);

await browser.close();
await sources.close();
await game.close();
