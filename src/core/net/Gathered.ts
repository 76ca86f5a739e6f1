import { clock } from '../../engine/clock';
import { TimerUtil } from '../time/TimerUtil';

/** Least milliseconds between two questions to the server. */
const LEAST_PAUSE = 120;

/**
 * Gathers what many screens ask at the same time: the first question goes out at once, and what follows too soon goes out
 * as one question at the next full second.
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
