import { clock } from '../engine/clock';

/** Milliseconds before the second try. Each further pause is twice as long. */
const FIRST_PAUSE = 1000;
const MOST_TRIES = 4;

/**
 * Loads something that the game can't go on without. A phone's network may fail for a moment, so this tries several
 * times. The last failure is thrown.
 */
export async function insist<T>(load: () => Promise<T>): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await load();
    } catch (error) {
      if (tries === MOST_TRIES) throw error;
      await new Promise<void>((over) => clock.after(FIRST_PAUSE * 2 ** (tries - 1), over));
    }
  }
}
