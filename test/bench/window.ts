import { UIManager } from '../../src/core/ui/UIManager';
import { clock } from '../../src/engine/clock';
import { resources } from '../../src/engine/resources';

/** The bag, which has about 60 parts. */
const WINDOW = '205';
const ROUNDS = 20;

/**
 * Opens a window of the running game several times. Returns the milliseconds that the page works until the window is
 * drawn.
 */
export async function timeOpenings(): Promise<number[]> {
  // The time to load its pictures doesn't count.
  await resources.load(WINDOW);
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
 * Milliseconds that the next frame takes. The game has asked for that frame before, so its work is done when this one
 * comes. The measure begins when the clock ticks. The browser's own time can be a whole frame earlier, if it waits for
 * the graphics card.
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
