import { setFeatures } from './core/feature';
import { StartUp } from './core/startup/StartUp';
import { pagePlatform } from './engine/pagePlatform';
import { type Platform, startEngine } from './engine/platform';
import { features } from './features';

/** Starts the game on the platform of a browser or of a test. */
export async function startClient(platform: Platform): Promise<void> {
  setFeatures(features);
  await startEngine(platform);
  await StartUp.instance.start();
}

async function startInPage(host: HTMLElement): Promise<void> {
  const start = startClient(pagePlatform(host));
  if (!new URLSearchParams(location.search).has('tool')) return start;
  // The tool loads while the game starts, so that the start is the same as for players.
  const tool = await import('./tool');
  window.game = tool.createTool();
  await start;
}

const host = globalThis.document?.getElementById('game');
if (host) void startInPage(host);
