import { clock } from '../engine/clock';

/** Milliseconds until what has failed is asked for again, which grow with each try, and how often that is done. */
const PAUSE = 1000;
const TRIES = 4;

/** Loads what the game can't go on without: a phone's network may fail for a moment. The last failure is the caller's. */
export async function insist<T>(load: () => Promise<T>): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await load();
    } catch (error) {
      if (tries === TRIES) throw error;
      await new Promise<void>((over) => clock.after(PAUSE * 2 ** (tries - 1), over));
    }
  }
}
