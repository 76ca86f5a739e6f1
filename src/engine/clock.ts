import { guard } from './report';

type Frame = (ms: number) => void;
interface Timer {
  due: number;
  every?: number;
  /** After a late frame, the timer runs once for each interval that has passed. */
  catchUp?: boolean;
  run: () => void;
}

/**
 * Most milliseconds of a frame that count as seen. Players see only one picture in a late frame, however long it takes.
 */
const MOST_SEEN_TIME = 300;

/** The one clock of the client. Frames, timers, tweens and clips run on it, and tests advance it by hand. */
class Clock {
  /** Milliseconds from start-up to this frame. They stand still while the clock is paused. */
  now = 0;
  /**
   * Milliseconds for which players could look at the screen. Late frames count only in part, so this is less than
   * `now`.
   */
  seen = 0;
  paused = false;
  private nextId = 1;
  private timers = new Map<number, Timer>();
  private frames = new Set<Frame>();

  /** Runs once after `ms` milliseconds. Returns the id that `cancel` takes. */
  after(ms: number, run: () => void): number {
    return this.add({ due: this.now + ms, run });
  }

  every(ms: number, run: () => void, catchUp = false): number {
    return this.add({ due: this.now + ms, every: ms, catchUp, run });
  }

  cancel(id: number): void {
    this.timers.delete(id);
  }

  /** Calls `frame` in each frame with the milliseconds since the last one. Returns a function that ends this. */
  onFrame(frame: Frame): () => void {
    this.frames.add(frame);
    return () => this.frames.delete(frame);
  }

  /** One frame: first the timers that are due, in the order of their times, then the frame handlers. */
  tick(ms: number): void {
    if (this.paused) return;
    this.now += ms;
    this.seen += Math.min(ms, MOST_SEEN_TIME);
    for (const [id, timer] of this.dueTimers()) {
      if (this.timers.get(id) !== timer) continue;
      if (timer.every === undefined) this.timers.delete(id);
      else timer.due = timer.catchUp ? timer.due + timer.every : Math.max(timer.due + timer.every, this.now);
      guard('timer', timer.run);
      while (timer.catchUp && timer.due <= this.now && this.timers.get(id) === timer) {
        timer.due += timer.every!;
        guard('timer', timer.run);
      }
    }
    for (const frame of [...this.frames]) if (this.frames.has(frame)) guard('frame', () => frame(ms));
  }

  /** Forgets every timer and frame handler and starts again at zero. */
  reset(): void {
    this.timers.clear();
    this.frames.clear();
    this.now = this.seen = 0;
    this.paused = false;
  }

  private add(timer: Timer): number {
    this.timers.set(this.nextId, timer);
    return this.nextId++;
  }

  private dueTimers(): [number, Timer][] {
    const due = [...this.timers].filter(([, timer]) => timer.due <= this.now);
    return due.sort((a, b) => a[1].due - b[1].due || a[0] - b[0]);
  }
}

export const clock = new Clock();
