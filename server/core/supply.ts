/** Something that comes back by itself, one each `ms`, up to so many: tries at thefts, robberies or bosses. */
export class Supply {
  /** When all are there again. */
  #fullAt = 0;

  constructor(
    readonly most: number,
    readonly ms: number,
  ) {}

  left(now: number): number {
    return this.most - Math.ceil(Math.max(0, this.#fullAt - now) / this.ms);
  }

  /** When the next one is back; 0 while none is missing. */
  nextAt(now: number): number {
    const missing = this.most - this.left(now);
    return missing && this.#fullAt - (missing - 1) * this.ms;
  }

  /** Takes one; ask `left` before. */
  take(now: number): void {
    this.#fullAt = Math.max(this.#fullAt, now) + this.ms;
  }
}
