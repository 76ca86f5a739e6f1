import { clock } from '../../engine/clock';
import { guard } from '../../engine/report';
import { single } from '../../engine/single';

/** The one tick per second that drives every countdown. It runs while it has listeners. */
class SecondTick {
  private entries = new Set<() => void>();
  private timer = 0;

  add(run: () => void): void {
    if (this.entries.size === 0) this.timer = clock.every(1000, this.tick);
    this.entries.add(run);
  }

  delete(run: () => void): void {
    if (this.entries.delete(run) && this.entries.size === 0) clock.cancel(this.timer);
  }

  /** A second begins anew, and the last one ends early. */
  tickNow(): void {
    if (!this.entries.size) return;
    clock.cancel(this.timer);
    this.timer = clock.every(1000, this.tick);
    this.tick();
  }

  private tick = (): void => {
    for (const run of [...this.entries]) if (this.entries.has(run)) guard('tick', run);
  };
}

export class TimerUtil {
  /** Joins the tick. The function alone identifies the entry: a method that several objects register joins once. */
  static addFun(run: (() => void) | undefined, atOnce = false): void {
    if (!run) return;
    single(SecondTick).add(run);
    if (atOnce) run();
  }
  static delFun(run: () => void): void {
    single(SecondTick).delete(run);
  }
  static tickNow(): void {
    single(SecondTick).tickNow();
  }
}
