import type { Browser, Page } from 'playwright-core';

/** What the browser tells of a process in a trace. */
interface TraceEvent {
  name: string;
  pid: number;
  args: { name?: string; dumps?: { process_totals?: { private_footprint_bytes: string } } };
}

/**
 * Megabytes that a browser's only page holds, with what it has on the graphics card. What nobody holds any more doesn't
 * count: a phone's browser clears up when room is short, where this machine's, with plenty, leaves a tenth lying about.
 */
export async function footprint(browser: Browser, page: Page): Promise<number> {
  const inPage = await page.context().newCDPSession(page);
  await inPage.send('HeapProfiler.collectGarbage');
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
  return most('Renderer') + most('GPU Process');
}
