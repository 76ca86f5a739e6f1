import { guard } from './report';

type Frame = (ms: number) => void;
interface Timer {
  due: number;
  every?: number;
  /** True: a late frame runs the timer once for each interval that it has skipped. */
  catchUp?: boolean;
  run: () => void;
}

/** Longest part of a frame, in ms, that counts as seen: a late frame shows only one picture, however long it takes. */
const MOST_SEEN = 300;

/** The one clock of the client: frames, timers, tweens and clips run on it, and tests move it by hand. */
class Clock {
  /** Milliseconds since start-up, as of this frame. It stands still while paused. */
  now = 0;
  /** Milliseconds for which players could look at the screen. Less than `now`, as late frames count only in part. */
  seen = 0;
  paused = false;
  private nextId = 1;
  private timers = new Map<number, Timer>();
  private frames = new Set<Frame>();

  /** Runs once, `ms` from now. The answer cancels it. */
  after(ms: number, run: () => void): number {
    return this.add({ due: this.now + ms, run });
  }

  every(ms: number, run: () => void, catchUp = false): number {
    return this.add({ due: this.now + ms, every: ms, catchUp, run });
  }

  cancel(id: number): void {
    this.timers.delete(id);
  }

  /** Calls back in each frame with the milliseconds since the last one. The answer ends that. */
  onFrame(frame: Frame): () => void {
    this.frames.add(frame);
    return () => this.frames.delete(frame);
  }

  /** One frame: first the timers that are due, in the order of their times, then the frame handlers. */
  tick(ms: number): void {
    if (this.paused) return;
    this.now += ms;
    this.seen += Math.min(ms, MOST_SEEN);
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
