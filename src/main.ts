import { setFeatures } from './core/feature';
import { StartUp } from './core/startup/StartUp';
import { pagePlatform } from './engine/pagePlatform';
import { type Platform, startEngine } from './engine/platform';
import { features } from './features';

/** Starts the game: on the page's own platform, or on a test's. */
export async function startClient(platform: Platform): Promise<void> {
  setFeatures(features);
  await startEngine(platform);
  await StartUp.instance.start();
}

async function startInPage(host: HTMLElement): Promise<void> {
  if (new URLSearchParams(location.search).has('tool')) window.game = (await import('./tool')).createTool();
  await startClient(pagePlatform(host));
}

const host = globalThis.document?.getElementById('game');
if (host) void startInPage(host);
