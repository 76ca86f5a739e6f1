import { single } from '../../engine/single';
import { Data } from '../mvc/data';

/** The game server's time. It is set by each answer of the server and moved on by the shared second in between. */
export class ServerClock extends Data.with({ mvcTime: 0 }) {
  static get instance(): ServerClock {
    return single(ServerClock);
  }

  /** The clock at the server's previous answer; 0 before the first. */
  lastTime = 0;
  secondsSinceAsked = 0;
  /** The timer that asks as soon as the day has turned. */
  midnight = 0;
}
