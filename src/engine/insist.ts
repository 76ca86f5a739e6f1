import { clock } from './clock';

/** Milliseconds before the second try. Each further pause is twice as long. */
const FIRST_PAUSE = 1000;
const MOST_TRIES = 4;

/**
 * Loads something over a phone's network, which may fail for a moment. So this tries several times. The last failure is
 * thrown.
 */
export async function insist<T>(load: () => Promise<T>, most = MOST_TRIES): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await load();
    } catch (error) {
      if (tries === most) throw error;
      await new Promise<void>((over) => clock.after(FIRST_PAUSE * 2 ** (tries - 1), over));
    }
  }
}
