/** A supply that refills by one every `ms` milliseconds, up to `most`, such as attempts at robberies or bosses. */
export class Supply {
  constructor(
    readonly most: number,
    readonly ms: number,
    /** `fullAt` is the time at which the supply is full again. A slice keeps it. */
    readonly counter: { fullAt: number },
  ) {}

  left(now: number): number {
    return this.most - Math.ceil(Math.max(0, this.counter.fullAt - now) / this.ms);
  }

  /** When the supply has one more; 0 while it is full. */
  nextAt(now: number): number {
    const missing = this.most - this.left(now);
    return missing && this.counter.fullAt - (missing - 1) * this.ms;
  }

  /** Takes one away. Call it only if `left` says that there is one. */
  take(now: number): void {
    this.counter.fullAt = Math.max(this.counter.fullAt, now) + this.ms;
  }

  /** Leaves `count`. The next one comes a whole interval from now. */
  leave(count: number, now: number): void {
    this.counter.fullAt = now + (this.most - count) * this.ms;
  }
}
