import { UIManager } from '../../src/core/ui/UIManager';
import { clock } from '../../src/engine/clock';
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

/**
 * How long the next frame takes. The game has asked for it before, so its work is done by then. The measure begins with
 * the clock: the time that the browser tells may lie a whole frame before, while it still waits for the graphics card.
 */
async function frame(): Promise<number> {
  const { tick } = clock;
  let began = 0;
  clock.tick = (ms) => {
    began = performance.now();
    tick.call(clock, ms);
  };
  await new Promise(requestAnimationFrame);
  clock.tick = tick;
  return performance.now() - began;
}
