import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';

/** Megabits a second and milliseconds of a cheap phone outdoors, whose processor is so many times slower than this one. */
const [SPEED, LATENCY, SLOWER] = [9, 85, 6];
/** The machine does other things too: the fastest of some rounds tells what a step takes. */
const ROUNDS = 2;

interface Start {
  page: Page;
  megabytes: number;
  requests: number;
  /** Of the pack. */
  files: string[];
  /** From the first request until the player can play. */
  seconds: number;
}

/** What a new player waits for. */
export async function startOnPhone(browser: Browser, url: string): Promise<Start> {
  const starts: Start[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    starts.push(await enter(browser, url, `phone${round}`, SLOWER));
    await starts[round].page.context().close();
  }
  return starts.sort((a, b) => a.seconds - b.seconds)[0];
}

/** Seconds that a window takes to open for the first time, some seconds after the main screen stands. */
export async function openOnPhone(browser: Browser, url: string, id: string, after: number): Promise<number> {
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const { page } = await enter(browser, url, 'veteran', SLOWER);
    await wait(after * 1000);
    times.push((await page.evaluate((id) => window.game!.open(id), id)) / 1000);
    await page.context().close();
  }
  return Math.min(...times);
}

/** The most files that any window, popup or scene needs besides those of the main screen. */
export async function mostFiles(browser: Browser, url: string): Promise<number> {
  const { page, files } = await enter(browser, url, 'veteran');
  const counts = await page.evaluate(async (known) => {
    const game = window.game!;
    const counts: number[] = [];
    for (const id of game.ids()) {
      await game.open(id);
      counts.push(game.files().filter((file) => !known.includes(file)).length);
    }
    return counts;
  }, files);
  await page.context().close();
  return Math.max(...counts);
}

async function enter(browser: Browser, url: string, account: string, slower = 0): Promise<Start> {
  const page = await (await browser.newContext({ viewport: { width: 640, height: 1136 }, hasTouch: true })).newPage();
  if (slower) {
    const devtools = await page.context().newCDPSession(page);
    const bytes = (SPEED * 1e6) / 8;
    const network = { offline: false, latency: LATENCY, downloadThroughput: bytes, uploadThroughput: bytes };
    await devtools.send('Network.emulateNetworkConditions', network);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slower });
  }
  const weigh = scales(page);
  await page.goto(`${url}/?tool=1&account=${account}`);
  await page.waitForFunction(() => window.game?.ready, undefined, { timeout: 60_000 });
  // The fight on the main screen goes on, and soon needs more than the player has waited for.
  const [ms, files] = await page.evaluate(async () => [await window.game!.ready(), window.game!.files()] as const);
  return { page, seconds: ms / 1000, files, ...(await weigh(files)) };
}

/** Weighs what the game has needed since the page began. What it only loads ahead keeps nobody waiting. */
function scales(page: Page): (files: string[]) => Promise<Pick<Start, 'megabytes' | 'requests'>> {
  const loaded: Promise<[path: string, bytes: number]>[] = [];
  page.on('requestfinished', (request) => {
    const path = new URL(request.url()).pathname.slice(1);
    loaded.push(request.sizes().then(({ responseBodySize }) => [path, responseBodySize]));
  });
  return async (files) => {
    const isNeeded = (path: string) => !path.startsWith('resource/assets/') || files.includes(path.slice(9));
    // What the page has fetched already comes from the browser's own store, without a byte.
    const needed = (await Promise.all(loaded)).filter(([path, bytes]) => bytes > 0 && isNeeded(path));
    return { megabytes: needed.reduce((sum, [, bytes]) => sum + bytes, 0) / 1e6, requests: needed.length };
  };
}
