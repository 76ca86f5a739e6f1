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
  /** The timer that asks for the time at midnight. */
  midnight = 0;

  /** Seconds since the first answer. */
  get ran(): number {
    return Math.round((this.mvcTime - this.firstTime) / SECOND);
  }
}
