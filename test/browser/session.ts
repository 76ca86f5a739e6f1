import { setTimeout } from 'node:timers/promises';
import { format } from 'node:util';
import type { Page } from 'playwright-core';
import { Codes, Refusal } from '../../server/core/refusal';
import { serve } from '../../server/serve';
import { createServer, type GameServer } from '../../server/server';
import { RmList } from '../../src/core/net/RmList';
import { startBrowser } from '../../tools/browser';
import { Mistake } from '../../tools/mistake';
import { MOST_FILES } from '../weight';

/** Milliseconds for the client to reconnect. It tries once a second, and a busy machine takes longer. */
const RECONNECT_TIME = 15_000;
/** Milliseconds until a window has stopped moving and shows its first rows. */
const OPENING_TIME = 400;
/** Milliseconds until something that a tap opens has its full size. */
const UNFOLDING_TIME = 500;

export interface Session {
  page: Page;
  /** The game server of this page. */
  game: GameServer;
  /** Opens a window, popup or scene, and returns its faults. Throws a `Mistake` if nothing has that id, or that tab. */
  open(id: string): Promise<string[]>;
  /** Where to tap a part: its name or text, or a place such as "320,500". Throws a `Mistake` if no finger reaches it. */
  placeOf(part: string): Promise<{ x: number; y: number }>;
  /** Taps what `placeOf` finds, and returns the faults after that. */
  tap(part: string): Promise<string[]>;
  /** Gives the server a line of the tester's console. Throws a `Mistake` if the server refuses it. */
  say(line: string): Promise<void>;
  ids(): Promise<string[]>;
  /** Tabs of the open window. */
  tabs(): Promise<string[]>;
  /** Closes the port for some milliseconds. Returns whether the player is soon back in the game. */
  outage(ms: number): Promise<boolean>;
  close(): Promise<void>;
}

/** Starts the built game on a free port and signs in. By default the player is a veteran. */
export async function signIn({
  width = 640,
  height = 1136,
  account = 'veteran',
  now = Date.now,
  holds = false,
  codeAfter = 0,
}): Promise<Session> {
  const faults: string[] = [];
  // The server logs its own errors, and requests that no feature answers.
  const game = createServer({
    now,
    log: (line, error) => faults.push(`server: ${line} ${error ? format(error) : ''}`),
  });
  const [server, browser] = await Promise.all([serve({ port: 0, game }), startBrowser()]);
  const page = await browser.newPage({ viewport: { width, height }, locale: 'zh-CN', hasTouch: true });
  listen(page, faults);
  // With a clock of the browser's driver, the test can stop and move the page's time.
  if (holds) await page.clock.install();
  // Windows that are opened before their code has arrived have to wait for it.
  if (codeAfter) await page.route('**/views-*.js', (route) => setTimeout(codeAfter).then(() => route.continue()));
  const close = async () => {
    await browser.close();
    await server.close();
  };
  /** Faults that page and client have found since the last call. */
  const problems = async () => [...faults.splice(0), ...(await page.evaluate(() => window.game!.problems()))];
  try {
    await page.goto(`${server.url}/?tool=1&account=${encodeURIComponent(account)}`);
    // Until the client sets it, `game` is the page's element with that id.
    await page.waitForFunction(() => window.game?.ready, undefined, { timeout: 30_000 });
    await page.evaluate(() => window.game!.ready());
  } catch (error) {
    await close();
    throw new Error(`The game did not start: ${error}\n${faults.join('\n')}`);
  }
  const known = await page.evaluate(() => window.game!.files());
  const ids = () => page.evaluate(() => window.game!.ids());
  const tabs = () => page.evaluate(() => window.game!.tabs());
  const placeOf = async (part: string) => {
    const [x, y] = part.split(',').map(Number);
    if (x < width && y < height) return { x, y };
    if (y >= 0) throw new Mistake(`No tap: ${part} is outside the screen, which is ${width} × ${height}.`);
    try {
      return await page.evaluate((part) => window.game!.placeOf(part), part);
    } catch (error) {
      throw new Mistake(`No tap: ${(error as Error).message.split('\n', 1)[0].replace(/^.*?Error: /, '')}`);
    }
  };
  return {
    page,
    game,
    async say(line) {
      const { world } = game;
      const player = world.zones.map(({ players }) => players.get(account)).find((one) => one?.link)!;
      try {
        world.handler(RmList.CONSOLE_REQUEST.command)(player, { txt: line });
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        const lines = world.features.flatMap((feature) => Object.keys(feature.console ?? {}));
        throw new Mistake(
          error.code === Codes.unknown
            ? `The console doesn't know the line "${line}". Lines begin with ${lines.join(', ')}.`
            : `The console refuses the line "${line}".`,
        );
      }
      world.finish();
      await page.evaluate(() => window.game!.settle());
    },
    ids,
    tabs,
    placeOf,
    async open(id) {
      const all = await ids();
      const [, whole = id, tab] = /^(\d+)\.(\d+)$/.exec(id) ?? [];
      if (!all.includes(whole))
        throw new Mistake(`There is no window, popup or scene ${id}: "npm run look" lists them all.`);
      // Drops the list of files that were loaded until now, as they belong to the window before.
      await page.evaluate(() => window.game!.files());
      await page.evaluate((id) => window.game!.open(id), id).catch((error) => faults.push(`does not open: ${error}`));
      await setTimeout(OPENING_TIME);
      const others = tab && Number(tab) ? await tabs() : [id];
      if (!others.includes(id))
        throw new Mistake(
          `Window ${whole} has no tab ${tab} for this player. It has ${[`${whole}.0`, ...others].join(', ')}.`,
        );
      // Sounds load when they are played, such as those of a fight that the window covers.
      const files = (await page.evaluate(() => window.game!.files())).filter(
        (file) => !known.includes(file) && !file.startsWith('assets/sound/'),
      );
      if (files.length > MOST_FILES) faults.push(`needs ${files.length} files: ${files.join(' ')}`);
      return problems();
    },
    async tap(part) {
      try {
        const at = await placeOf(part);
        await page.touchscreen.tap(at.x, at.y);
        await setTimeout(UNFOLDING_TIME);
        await page.evaluate(() => window.game!.settle());
      } catch (error) {
        faults.push((error as Error).message);
      }
      return problems();
    },
    async outage(ms) {
      await server.close();
      await setTimeout(ms);
      await server.open();
      const isBack = () => game.world.zones.some(({ players }) => players.get(account)?.link);
      for (let waited = 0; waited < RECONNECT_TIME && !isBack(); waited += 100) await setTimeout(100);
      // The browser has logged the closed port, which isn't a fault.
      faults.length = 0;
      return isBack();
    },
    close,
  };
}

/** Collects errors of the page, and files that were not loaded. */
function listen(page: Page, faults: string[]): void {
  page.on('console', (message) => {
    if (message.type() === 'error') faults.push(message.text());
  });
  page.on('pageerror', (error) => faults.push(error.stack ?? error.message));
  page.on('requestfailed', (request) => faults.push(`no answer from ${request.url()}`));
  page.on('response', (response) => {
    if (response.status() >= 400) faults.push(`${response.status()} ${response.url()}`);
  });
}
