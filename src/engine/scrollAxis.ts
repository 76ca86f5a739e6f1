/** Milliseconds in which a rolling view loses two thirds of its speed: first inside its range, then beyond it. */
const ROLL_TIME = 325;
const BRAKE_TIME = 45;
/** Milliseconds in which a view that springs back covers two thirds of its way to the edge. */
const RETURN_TIME = 80;
/** Speed below which a rolling view stops, in pixels a millisecond. */
const STILL = 0.02;

/** One direction of a scroller. It keeps the view's offset, its range and its speed. */
export class ScrollAxis {
  /** Whether the player may scroll in this direction. */
  enabled = true;
  offset = 0;
  /** The largest offset. */
  end = 0;
  /** Pixels a millisecond. */
  speed = 0;
  /** Pixels dragged since the last frame. */
  private dragged = 0;

  get movable(): boolean {
    return this.enabled && this.end > 0;
  }

  get rolling(): boolean {
    return this.speed !== 0 || this.offset !== this.clamp(this.offset);
  }

  /** Place and length of the scroll bar's thumb, for a view of this length. */
  thumb(view: number): { at: number; length: number } {
    const length = Math.max(Math.min(view, 40), (view * view) / (view + this.end));
    return { at: (this.clamp(this.offset) / (this.end || 1)) * (view - length), length };
  }

  clamp(offset: number): number {
    return Math.min(Math.max(offset, 0), this.end);
  }

  /** Follows the finger. Beyond the edges the view moves half as far, or not at all without `bounce`. */
  drag(by: number, bounce: boolean): void {
    if (!this.movable) return;
    const outside = this.offset !== this.clamp(this.offset);
    this.offset += outside ? by / 2 : by;
    if (!bounce) this.offset = this.clamp(this.offset);
    this.dragged += by;
  }

  /** Measures the speed in each frame while the finger drags. The latest frames count most. */
  follow(ms: number): void {
    this.speed += (this.dragged / ms - this.speed) * (1 - Math.exp(-ms / 25));
    this.dragged = 0;
  }

  /** Moves the view in each frame after its release. Returns whether it still moves. */
  roll(ms: number, bounce: boolean): boolean {
    const edge = this.clamp(this.offset);
    const slow = this.offset === edge ? ROLL_TIME : BRAKE_TIME;
    const left = Math.exp(-ms / slow);
    this.offset += this.speed * slow * (1 - left);
    this.speed *= left;
    if (slow === BRAKE_TIME) this.offset = edge + (this.offset - edge) * Math.exp(-ms / RETURN_TIME);
    // After a long frame the view would be far beyond the edge. It continues from the edge instead.
    else if (this.offset !== this.clamp(this.offset)) this.offset = this.clamp(this.offset) + Math.sign(this.speed);
    const rest = this.clamp(this.offset);
    if (!bounce && this.offset !== rest) this.halt();
    if (Math.abs(this.speed) >= STILL || Math.abs(this.offset - rest) >= 0.5) return true;
    this.halt();
    return false;
  }

  halt(): void {
    this.offset = this.clamp(this.offset);
    this.speed = 0;
    this.dragged = 0;
  }
}
