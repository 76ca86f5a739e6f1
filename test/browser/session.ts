import { setTimeout } from 'node:timers/promises';
import { format } from 'node:util';
import type { Page } from 'playwright-core';
import { serve } from '../../server/serve';
import { createServer } from '../../server/server';
import { startBrowser } from '../../tools/browser';

/** The client tries to come back every second. */
const RETURN = 5000;

export interface Session {
  page: Page;
  /** Shows a window, popup or scene, and tells what was wrong with it. */
  open(id: string): Promise<string[]>;
  ids(): Promise<string[]>;
  /** Closes the port for a while, and tells whether the player is back in the game soon after. */
  outage(ms: number): Promise<boolean>;
  close(): Promise<void>;
}

/** Starts the built product on a free port and signs in: without a name, a player who has been here for months. */
export async function signIn({ height = 1136, account = 'veteran' }): Promise<Session> {
  const faults: string[] = [];
  // The server tells of its own errors, and of requests that no feature answers.
  const game = createServer({ log: (line, error) => faults.push(`server: ${line} ${error ? format(error) : ''}`) });
  const [server, browser] = await Promise.all([serve({ port: 0, game }), startBrowser()]);
  const page = await browser.newPage({ viewport: { width: 640, height }, locale: 'zh-CN', hasTouch: true });
  listen(page, faults);
  const close = async () => {
    await browser.close();
    await server.close();
  };
  /** What the page and the client have found since the last call. */
  const problems = async () => [...faults.splice(0), ...(await page.evaluate(() => window.game!.problems()))];
  try {
    await page.goto(`${server.url}/?tool=1&account=${encodeURIComponent(account)}`);
    // Until the client sets it, the name gives the page's element of that id.
    await page.waitForFunction(() => window.game?.ready, undefined, { timeout: 30_000 });
    await page.evaluate(() => window.game!.ready());
  } catch (error) {
    await close();
    throw new Error(`The game did not start: ${error}\n${faults.join('\n')}`);
  }
  return {
    page,
    ids: () => page.evaluate(() => window.game!.ids()),
    async open(id) {
      await page.evaluate((id) => window.game!.open(id), id).catch((error) => faults.push(`does not open: ${error}`));
      return problems();
    },
    async outage(ms) {
      await server.close();
      await setTimeout(ms);
      await server.open();
      const isBack = () => game.world.zones.some(({ players }) => players.get(account)?.link);
      for (let waited = 0; waited < RETURN && !isBack(); waited += 100) await setTimeout(100);
      // The browser has complained of the closed port.
      faults.length = 0;
      return isBack();
    },
    close,
  };
}

/** Collects errors of the page and files that did not come. */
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
