import type { Page } from 'playwright-core';
import { middle } from './compare';

const PAGE_COUNT = 5;
const FILE = '/test/bench/window.ts';
/** Milliseconds of a frame at 60 a second. */
const FRAME_TIME = 1000 / 60;

/**
 * How many frames a window takes to appear: for the first time since the page was loaded, and when it was open before.
 */
export async function openWindow(openPage: () => Promise<Page>): Promise<{ first: number; again: number }> {
  const first: number[] = [];
  const again: number[] = [];
  for (let k = 0; k < PAGE_COUNT; k++) {
    const page = await openPage();
    // Until the client sets it, `game` is the page's element with that id.
    await page.waitForFunction(() => window.game?.ready);
    await page.evaluate(() => window.game!.ready());
    const [one, ...others]: number[] = await page.evaluate(async (file) => (await import(file)).timeOpenings(), FILE);
    first.push(one);
    again.push(...others);
    await page.close();
  }
  // Each page has only one first opening. The quickest one counts, as other programs have disturbed it least.
  return { first: Math.min(...first) / FRAME_TIME, again: middle(again) / FRAME_TIME };
}
