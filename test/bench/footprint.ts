import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';

/** Milliseconds until the browser has given free memory back to the system. */
const RETURN_TIME = 5000;

/** An event of the browser's trace. */
interface TraceEvent {
  name: string;
  pid: number;
  args: { name?: string; dumps?: { process_totals?: { private_footprint_bytes: string } } };
}

/**
 * Megabytes that the browser's only page uses, with those of the graphics card. Garbage is collected first. A phone's
 * browser does that when memory is short, but this machine has so much that a tenth would be garbage. Copies of files
 * that the browser keeps only for its driver don't count.
 */
export async function footprint(browser: Browser, page: Page): Promise<number> {
  const inPage = await page.context().newCDPSession(page);
  const method = 'HeapProfiler.collectGarbage';
  // The page's workers have garbage, too.
  inPage.on('Target.attachedToTarget', ({ sessionId }) =>
    inPage.send('Target.sendMessageToTarget', { sessionId, message: JSON.stringify({ id: 1, method }) }),
  );
  await inPage.send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: false });
  await inPage.send(method);
  await wait(RETURN_TIME);
  await inPage.detach();
  const devtools = await browser.newBrowserCDPSession();
  const events: TraceEvent[] = [];
  devtools.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  await devtools.send('Tracing.start', {
    transferMode: 'ReportEvents',
    traceConfig: { includedCategories: ['disabled-by-default-memory-infra'], excludedCategories: ['*'] },
  });
  await devtools.send('Tracing.requestMemoryDump', { levelOfDetail: 'light' });
  const over = new Promise((resolve) => devtools.once('Tracing.tracingComplete', resolve));
  await devtools.send('Tracing.end');
  await over;
  await devtools.detach();

  const most = (process: string): number => {
    const pids = events.flatMap(({ name, pid, args }) =>
      name === 'process_name' && args.name === process ? [pid] : [],
    );
    const sizes = events.flatMap(({ pid, args }) => {
      const bytes = pids.includes(pid) && args.dumps?.process_totals?.private_footprint_bytes;
      return bytes ? [Number.parseInt(bytes, 16) / 1e6] : [];
    });
    return Math.max(...sizes);
  };
  const places: Pick<Page, 'evaluate'>[] = [page, ...page.workers()];
  const copies = await Promise.all(places.map((place) => place.evaluate(fetched)));
  return most('Renderer') + most('GPU Process') - copies.reduce((sum, megabytes) => sum + megabytes, 0);
}

/** Megabytes of all files that the page or its worker has fetched. While a driver is there, the browser keeps a copy of each. */
function fetched(): number {
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  const ways = ['fetch', 'xmlhttprequest'];
  return files.reduce(
    (sum, { initiatorType, decodedBodySize }) => sum + (ways.includes(initiatorType) ? decodedBodySize / 1e6 : 0),
    0,
  );
}
