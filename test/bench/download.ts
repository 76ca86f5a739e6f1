import type { Browser } from 'playwright-core';
import { serve } from '../../server/serve';

/** Megabytes that come over the network, compressed, before the player sees the first screen. */
export async function firstScreen(browser: Browser): Promise<number> {
  const server = await serve({ port: 0 });
  const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
  const sizes: Promise<number>[] = [];
  page.on('requestfinished', (request) => sizes.push(request.sizes().then(({ responseBodySize }) => responseBodySize)));
  await page.goto(server.url);
  // The client adds it with the first screen.
  await page.waitForSelector('canvas');
  const bytes = (await Promise.all(sizes)).reduce((sum, size) => sum + size);
  await page.close();
  await server.close();
  return bytes / 1e6;
}
