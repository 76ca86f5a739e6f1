import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { Data } from '../mvc/data';

/** The game server's time. It is set by each answer of the server and moved on by the shared second in between. */
export class ServerClock extends Data.with({ mvcTime: 0 }) {
  static get instance(): ServerClock {
    return single(ServerClock);
  }

  override readonly outlivesPlayer = true;
  /** The clock at the server's previous answer; 0 before the first. */
  lastTime = 0;
  secondsSinceAsked = 0;
  /** Seconds that have passed since the first answer, in the background too. The server's answers don't change them. */
  ran = 0;
  /** The device's time at the last second. */
  private seenAt = Date.now();
  /** The timer that asks as soon as the day has turned. */
  midnight = 0;

  /** A second is over, or more of them where the device has slept. The answer is how many. */
  goOn(): number {
    const now = Date.now();
    const seconds = Math.max(1, Math.round((now - this.seenAt) / SECOND));
    this.seenAt = now;
    this.ran += seconds;
    this.mvcTime += seconds * SECOND;
    return seconds;
  }
}
