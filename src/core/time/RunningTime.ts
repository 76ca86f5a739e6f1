import { ServerClock } from './ServerClock';

/** Seconds that run by themselves, whatever the screen and the app do meanwhile: down to 0, or up. */
export class RunningTime {
  /** What the game's clock had run when they were 0, or will have. */
  private zero?: number;

  constructor(private way: 'down' | 'up') {}

  get seconds(): number {
    if (this.zero === undefined) return 0;
    const passed = ServerClock.instance.ran - this.zero;
    return Math.max(0, this.way === 'up' ? passed : -passed);
  }
  set seconds(seconds: number) {
    this.zero = ServerClock.instance.ran + (this.way === 'up' ? -seconds : seconds);
  }
}
