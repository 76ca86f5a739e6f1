/** Something that comes back by itself, one each `ms`, up to a limit: tries at thefts, robberies or bosses. */
export class Supply {
  constructor(
    readonly most: number,
    readonly ms: number,
    /** The time at which all are there again. A slice keeps it. */
    readonly counter: { fullAt: number },
  ) {}

  left(now: number): number {
    return this.most - Math.ceil(Math.max(0, this.counter.fullAt - now) / this.ms);
  }

  /** When the next one is back; 0 while none is missing. */
  nextAt(now: number): number {
    const missing = this.most - this.left(now);
    return missing && this.counter.fullAt - (missing - 1) * this.ms;
  }

  /** Takes one; ask `left` before. */
  take(now: number): void {
    this.counter.fullAt = Math.max(this.counter.fullAt, now) + this.ms;
  }
}
