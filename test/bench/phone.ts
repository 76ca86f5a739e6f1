import { readFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import type { ResourceConfig } from '../../src/engine/resources';
import { footprint } from './footprint';

/** Megabits per second of a cheap phone outdoors. */
const SPEED = 9;
/** Milliseconds until a request of that phone is answered. */
const LATENCY = 85;
/**
 * Milliseconds that the phone needs for `work`. Every machine is slowed down until it needs as long. The marks were set
 * with the client of commit 2eb4590, which starts in 4.7 seconds at this speed. Where it takes longer, memory is slow,
 * and all seconds are too long by the same factor.
 */
const WORK = 1250;
/** How often each step is measured. Other programs slow some rounds down, and that isn't the game's fault. */
const ROUNDS = 4;

interface Start {
  page: Page;
  megabytes: number;
  requests: number;
  /** Paths of the pack's files that were loaded. */
  files: string[];
  /** Seconds from the first request until the player can play. */
  seconds: number;
}

/** What a new player has to load, and the seconds that this takes in each round. */
export async function startOnPhone(browser: Browser, url: string) {
  const starts: Start[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    starts.push(await enter(browser, url, `phone${round}`, true));
    await starts[round].page.context().close();
  }
  const [{ megabytes, requests }] = starts.sort((a, b) => a.seconds - b.seconds);
  return { megabytes, requests, seconds: starts.map(({ seconds }) => seconds) };
}

/** The seconds that a returning player waits in each round. The browser has kept the files. */
export async function returnOnPhone(browser: Browser, url: string): Promise<number[]> {
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const { page } = await enter(browser, url, 'day7', true);
    await page.close();
    times.push((await enter(page.context(), url, 'day7', true)).seconds);
    await page.context().close();
  }
  return times;
}

/**
 * The seconds that a window takes to open in each round: for the first time, `after` seconds behind the start, and once
 * more.
 */
export async function openOnPhone(browser: Browser, url: string, id: string, after: number) {
  const [first, again]: number[][] = [[], []];
  for (let round = 0; round < ROUNDS; round++) {
    const { page } = await enter(browser, url, 'veteran', true);
    await wait(after * 1000);
    const open = async () => (await page.evaluate((id) => window.game!.open(id), id)) / 1000;
    first.push(await open());
    again.push(await open());
    await page.context().close();
  }
  return { first, again };
}

/**
 * Opens every window, popup and scene, twice. Returns the most files that one of them needs besides those of the main
 * screen, and the megabytes that the page uses at the end.
 */
export async function openEverything(browser: Browser, url: string): Promise<{ files: number; megabytes: number }> {
  const { page, files } = await enter(browser, url, 'veteran');
  const openAll = () =>
    page.evaluate(async (known) => {
      const game = window.game!;
      const counts: number[] = [];
      for (const id of game.ids()) {
        await game.open(id);
        counts.push(game.files().filter((file) => !known.includes(file)).length);
      }
      return Math.max(...counts);
    }, files);
  const most = Math.max(await openAll(), await openAll());
  const megabytes = await footprint(browser, page);
  await page.context().close();
  return { files: most, megabytes };
}

/** Starts the game in a new browser, or in one that has played it before. */
async function enter(place: Browser | BrowserContext, url: string, account: string, onPhone = false): Promise<Start> {
  const phone = { viewport: { width: 640, height: 1136 }, hasTouch: true };
  const page = await ('newContext' in place ? await place.newContext(phone) : place).newPage();
  // By default, the browser lists only the first 250 files.
  const listAll = () => performance.setResourceTimingBufferSize(10_000);
  await page.addInitScript(listAll);
  page.on('worker', (worker) => void worker.evaluate(listAll).catch(() => {}));
  if (onPhone) {
    const devtools = await page.context().newCDPSession(page);
    const bytes = (SPEED * 1e6) / 8;
    const network = { offline: false, latency: LATENCY, downloadThroughput: bytes, uploadThroughput: bytes };
    await devtools.send('Network.emulateNetworkConditions', network);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: Math.max(1, WORK / (await page.evaluate(work))) });
  }
  await page.goto(`${url}/?tool=1&account=${account}`);
  const [ms, files] = await signIn(page);
  const blows = filesOfBlows();
  const awaited = files.filter((file) => !blows.includes(file));
  const end = ms + (await page.evaluate(() => performance.timeOrigin));
  // The page's worker loads files, too, and has its own list of them.
  const places: Pick<Page, 'evaluate'>[] = [page, ...page.workers()];
  const sizes = (await Promise.all(places.map((place) => place.evaluate(weigh, { files: awaited, end })))).flat();
  return {
    page,
    seconds: ms / 1000,
    files,
    megabytes: sizes.reduce((sum, bytes) => sum + bytes, 0) / 1e6,
    requests: sizes.length,
  };
}

/**
 * Asks the page without the scripts of the browser's driver. A phone would take as long to load them as to open a
 * window.
 */
async function signIn(page: Page): Promise<[ms: number, files: string[]]> {
  const devtools = await page.context().newCDPSession(page);
  const ask = async (expression: string) => {
    const { result } = await devtools.send('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true });
    return result.value;
  };
  while (!(await ask('!!window.game?.ready'))) await wait(20);
  return ask('window.game.ready().then((ms) => [ms, window.game.files()])');
}

/** Milliseconds that a fixed piece of work takes. They tell how fast this machine is at the moment. */
function work(): number {
  const times: number[] = [];
  for (let round = 0; round < 5; round++) {
    const began = performance.now();
    const seen: Record<string, number> = {};
    let x = 1;
    for (let k = 0; k < 3e6; k++) {
      x = (x * 16807) % 2147483647;
      seen[`k${x & 1023}`] = x;
    }
    times.push(performance.now() - began);
  }
  return Math.min(...times);
}

/**
 * Files for the blows of the fight on the main screen, and all sounds. They don't count, as only a quick machine needs
 * them before the measure ends.
 */
function filesOfBlows(): string[] {
  const { groups, resources }: ResourceConfig = JSON.parse(readFileSync('resource/default.res.json', 'utf8'));
  const shown = groups.flatMap(({ name, keys }) => (['blows', 'skills'].includes(name) ? keys.split(',') : []));
  return resources.flatMap(({ name, type, url }) => (type === 'sound' || shown.includes(name) ? [url] : []));
}

/** Sizes of all files that the player has waited for until `end`. Files that the game loads ahead don't count. */
function weigh({ files, end }: { files: string[]; end: number }): number[] {
  const entries = ['navigation', 'resource'].flatMap((type) => performance.getEntriesByType(type));
  return (entries as PerformanceResourceTiming[])
    .filter(({ name, startTime, transferSize }) => {
      const path = new URL(name).pathname.slice(1);
      // Players don't load the tool that measures, and they can begin before the code of windows is there.
      const isNeeded = path.startsWith('resource/assets/')
        ? files.includes(path.slice(9))
        : !/^js\/(?:tool|views)/.test(path);
      // If the page has loaded a file already, it comes from the browser's cache and has no bytes.
      return isNeeded && performance.timeOrigin + startTime < end && transferSize > 0;
    })
    .map(({ encodedBodySize }) => encodedBodySize);
}
