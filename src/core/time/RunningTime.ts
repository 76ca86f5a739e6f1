import { SECOND } from '../../engine/units';
import { HongDianData } from '../redDots/HongDianData';
import { ServerClock } from './ServerClock';

/** Seconds that run by themselves, whatever the screen and the app do meanwhile: down to 0, or up. */
export class RunningTime {
  /** The game clock's time at which the seconds were 0, or will be. */
  private zero?: number;

  constructor(private direction: 'down' | 'up') {}

  get seconds(): number {
    if (this.zero === undefined) return 0;
    const passed = ServerClock.instance.ran - this.zero;
    if (this.direction === 'down') HongDianData.instance.lookAtEnd(-passed * SECOND);
    return Math.max(0, this.direction === 'up' ? passed : -passed);
  }
  set seconds(seconds: number) {
    this.zero = ServerClock.instance.ran + (this.direction === 'up' ? -seconds : seconds);
  }
}
