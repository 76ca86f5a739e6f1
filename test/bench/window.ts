import { UIManager } from '../../src/core/ui/UIManager';
import { resources } from '../../src/engine/resources';

/** The bag: it shows some 60 parts. */
const WINDOW = '205';
const ROUNDS = 20;

/** Opens a window of the running game again and again. Timed is the page's own work, up to the end of the frame that shows it. */
export async function timeOpenings(): Promise<number[]> {
  // The way of its pictures over the network isn't meant.
  await resources.loadGroup(WINDOW);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await frame();
    const started = performance.now();
    UIManager.instance.showUI(WINDOW);
    const opened = performance.now() - started;
    times.push(opened + (await frame()));
    UIManager.instance.hideUI(WINDOW);
  }
  return times;
}

/** How long the next frame takes. The game has asked for it before, so its work is done by then. */
const frame = () =>
  new Promise<number>((resolve) => {
    requestAnimationFrame((started) => resolve(performance.now() - started));
  });
