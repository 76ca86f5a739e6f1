/** Milliseconds in which a rolling view loses two thirds of its speed, inside its range and beyond it. */
const ROLL = 325;
const BRAKE = 45;
/** Milliseconds in which a view on its way back to the edge loses two thirds of its distance from it. */
const RETURN = 80;
/** Speed below which a rolling view stops, in pixels a millisecond. */
const STILL = 0.02;

/** One direction of a scroller: where the view is, how far it may go, and how it rolls on. */
export class ScrollAxis {
  /** Whether the player may move it. */
  enabled = true;
  offset = 0;
  /** The furthest offset. */
  end = 0;
  /** Pixels a millisecond. */
  speed = 0;
  /** Dragged since the last frame. */
  private dragged = 0;

  get movable(): boolean {
    return this.enabled && this.end > 0;
  }

  get rolling(): boolean {
    return this.speed !== 0 || this.offset !== this.clamp(this.offset);
  }

  /** Where the thumb lies that shows the place in a view of that length. */
  thumb(view: number): { at: number; length: number } {
    const length = Math.max(Math.min(view, 40), (view * view) / (view + this.end));
    return { at: (this.clamp(this.offset) / (this.end || 1)) * (view - length), length };
  }

  clamp(offset: number): number {
    return Math.min(Math.max(offset, 0), this.end);
  }

  /** Moves with the finger; beyond the edges at half its way, or not at all without bounce. */
  drag(by: number, bounce: boolean): void {
    if (!this.movable) return;
    const outside = this.offset !== this.clamp(this.offset);
    this.offset += outside ? by / 2 : by;
    if (!bounce) this.offset = this.clamp(this.offset);
    this.dragged += by;
  }

  /** A frame under the finger: takes its speed, of which the last frames count most. */
  follow(ms: number): void {
    this.speed += (this.dragged / ms - this.speed) * (1 - Math.exp(-ms / 25));
    this.dragged = 0;
  }

  /** A frame without the finger. Tells whether it still moves. */
  roll(ms: number, bounce: boolean): boolean {
    const edge = this.clamp(this.offset);
    const slow = this.offset === edge ? ROLL : BRAKE;
    const left = Math.exp(-ms / slow);
    this.offset += this.speed * slow * (1 - left);
    this.speed *= left;
    if (slow === BRAKE) this.offset = edge + (this.offset - edge) * Math.exp(-ms / RETURN);
    // A long frame stops at the edge and overshoots from there.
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
