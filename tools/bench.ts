import { createServer } from 'vite';
import { dependencies } from '../package.json';
import { startBrowser } from './browser';

// Prints how the client compares with the least that its work could cost: ratios taken in one run, with their marks.

interface Measure {
  measured: string;
  against: string;
  /** The most that it should be. */
  mark?: number;
  /** File and function in test/bench/, run in the browser. */
  run: [file: string, name: string];
}

const measures: Measure[] = [
  {
    measured: 'frame time of a skinned, scrolling list of 500 cells',
    against: 'the same sprites and texts placed by hand',
    mark: 1.2,
    run: ['list', 'scrollList'],
  },
  {
    measured: 'first opening of a window with 60 parts',
    against: 'one frame at 60 a second',
    mark: 6,
    run: ['window', 'openFirst'],
  },
  {
    measured: 'opening it again',
    against: 'one frame at 60 a second',
    mark: 1,
    run: ['window', 'openAgain'],
  },
  {
    measured: 'decoding 10,000 reply frames of 2 kB, a third compressed',
    against: 'the libraries alone on the same bytes',
    mark: 1.15,
    run: ['frames', 'decodeFrames'],
  },
];

// Nothing may load the page again while it measures: no watching, and no package that is found on the way.
const server = await createServer({
  server: { port: 0, hmr: false, watch: null },
  optimizeDeps: { include: Object.keys(dependencies), noDiscovery: true },
  logLevel: 'warn',
});
await server.listen();
const browser = await startBrowser();
const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
await page.goto(`${server.resolvedUrls!.local[0]}test/bench/`);

const row = (...cells: string[]) => console.log(`| ${cells.join(' | ')} |`);
row('measured', 'against', 'ratio', 'mark');
row('---', '---', '---', '---');
for (const { measured, against, mark, run } of measures) {
  const ratio = await page.evaluate(async ([file, name]) => (await import(`/test/bench/${file}.ts`))[name](), run);
  row(measured, against, ratio.toFixed(2), mark ? `at most ${mark}${ratio > mark ? ': MISSED' : ''}` : '');
}
await browser.close();
await server.close();
