import { clock } from '../../engine/clock';

/** Milliseconds that a timer may come too early. */
const TOLERANCE = 10;

/** A repeating timer. After a pause, such as time in the background, it makes up for all rounds that it has missed. */
export class RTimer {
  private timer = 0;
  private lastTime = 0;

  constructor(
    private delay: number,
    private run: () => void,
  ) {}

  start(): void {
    this.stop();
    this.lastTime = Date.now();
    this.timer = clock.every(this.delay, () => this.tick());
  }

  stop(): void {
    clock.cancel(this.timer);
    this.timer = 0;
  }

  private tick(): void {
    const now = Date.now();
    const due = Math.max(1, Math.ceil((now - this.lastTime - TOLERANCE) / this.delay));
    this.lastTime = now;
    // `run` may stop the timer.
    for (let k = 0; k < due && this.timer; k++) this.run();
  }
}
