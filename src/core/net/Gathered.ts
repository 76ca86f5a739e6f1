import { clock } from '../../engine/clock';
import { TimerUtil } from '../time/TimerUtil';

/** Least milliseconds between two requests. */
const LEAST_PAUSE = 120;

/**
 * Collects what many screens ask the server for. The first question is sent at once. Questions that follow too soon are
 * sent together at the next full second.
 */
export class Gathered<T> {
  private waiting: T[] = [];
  private askedAt = Number.NEGATIVE_INFINITY;

  constructor(private send: (all: T[]) => void) {}

  ask(all: readonly T[] | undefined): void {
    if (!all?.length) return;
    if (this.isFree) this.sendNow([...all]);
    else {
      this.waiting.push(...all);
      TimerUtil.addFun(this.sendWaiting);
    }
  }

  private get isFree(): boolean {
    return clock.now - this.askedAt > LEAST_PAUSE;
  }
  private sendNow(all: T[]): void {
    this.askedAt = clock.now;
    this.send([...new Set(all)]);
  }
  private sendWaiting = (): void => {
    if (!this.isFree) return;
    TimerUtil.delFun(this.sendWaiting);
    this.sendNow(this.waiting.splice(0));
  };
}
