import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { Data } from '../mvc/data';

/** The time of the game server. Each answer of the server sets it, and it counts seconds in between. */
export class ServerClock extends Data.with({ mvcTime: 0 }) {
  static get instance(): ServerClock {
    return single(ServerClock);
  }

  override readonly outlivesPlayer = true;
  /** The server's time in its first answer and in its last one. 0 before them. */
  firstTime = 0;
  lastTime = 0;
  secondsSinceAsked = 0;
  /** The device's time when the last second was counted. */
  private seenAt = Date.now();
  /** The timer that asks for the time at midnight. */
  midnight = 0;

  /** Seconds since the first answer, including those in the background. */
  get ran(): number {
    return Math.round((this.mvcTime - this.firstTime) / SECOND);
  }

  /** Counts a second, or more if the device has slept. Returns how many. */
  countSeconds(): number {
    const now = Date.now();
    const seconds = Math.max(1, Math.round((now - this.seenAt) / SECOND));
    this.seenAt = now;
    this.mvcTime += seconds * SECOND;
    return seconds;
  }
}
