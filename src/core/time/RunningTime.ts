import { SECOND } from '../../engine/units';
import { HongDianData } from '../redDots/HongDianData';
import { ServerClock } from './ServerClock';

/** Seconds that count by themselves, down to 0 or up. They also count while the app is in the background. */
export class RunningTime {
  /** The value of `ServerClock.ran` at which the seconds are 0. */
  private zero?: number;

  constructor(private direction: 'down' | 'up') {}

  get seconds(): number {
    if (this.zero === undefined) return 0;
    const passed = ServerClock.instance.ran - this.zero;
    if (this.direction === 'down') HongDianData.instance.refreshAfter(-passed * SECOND);
    return Math.max(0, this.direction === 'up' ? passed : -passed);
  }
  set seconds(seconds: number) {
    this.zero = ServerClock.instance.ran + (this.direction === 'up' ? -seconds : seconds);
  }
}
