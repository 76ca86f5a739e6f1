import { clock } from '../../engine/clock';
import { guard } from '../../engine/report';
import { single } from '../../engine/single';

/** Calls all its listeners each second. All countdowns use it. */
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

  /** Calls all listeners now, and then each second from now on. */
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
  /** Calls `run` each second. Adding the same function twice has no effect, even if two objects do it. */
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
