import { Easing, Tween } from '@tweenjs/tween.js';
import { clock } from './clock';
import { guard } from './report';

export const ease = {
  linear: Easing.Linear.None,
  quadIn: Easing.Quadratic.In,
  quadOut: Easing.Quadratic.Out,
  quadInOut: Easing.Quadratic.InOut,
  cubicInOut: Easing.Cubic.InOut,
  quartIn: Easing.Quartic.In,
  quartOut: Easing.Quartic.Out,
  quintInOut: Easing.Quintic.InOut,
  backOut: Easing.Back.Out,
  backInOut: Easing.Back.InOut,
  bounceOut: Easing.Bounce.Out,
};

type Numbers<T> = { [K in keyof T as T[K] extends number | undefined ? K : never]?: number };

const running = new Map<object, Set<Chain<any>>>();
let started = false;

/** Starts a chain of steps on an object: `tween(toast).to({ y: 300 }, 1200, ease.quartOut).wait(800).call(…)`. */
export function tween<T extends object>(target: T): Chain<T> {
  if (!started) {
    started = true;
    clock.onFrame(() => {
      for (const chains of running.values()) for (const chain of chains) guard('tween', () => chain.move());
    });
  }
  return new Chain(target);
}

/** Stops all chains on an object. The object stays as it is. */
export function stopTweens(target: object): void {
  for (const chain of [...(running.get(target) ?? [])]) chain.stop();
}

/** Forgets all chains. Call this together with the clock's `reset`. */
export function resetTweens(): void {
  running.clear();
  started = false;
}

/** Steps that run one after another. The first one starts at once. The chain ends when its object is destroyed. */
export class Chain<T extends object> {
  private steps: ((done: () => void) => void)[] = [];
  private at = 0;
  private busy = false;
  private loops = false;
  private motion?: Tween<any>;
  private timer = 0;

  constructor(private target: T) {}

  to(values: Numbers<T>, ms: number, easing = ease.linear): this {
    return this.add((done) => {
      this.motion = new Tween<any>(this.target)
        .to({ ...values }, ms)
        .easing(easing)
        .onComplete(done)
        .start(clock.now);
    });
  }

  wait(ms: number): this {
    return this.add((done) => {
      this.timer = clock.after(ms, done);
    });
  }

  call(run: () => void): this {
    return this.add((done) => {
      guard('tween', run);
      done();
    });
  }

  /** Repeats all steps until the chain is stopped. */
  forever(): this {
    this.loops = true;
    return this;
  }

  stop(): void {
    this.steps = [];
    this.loops = false;
    this.motion = undefined;
    clock.cancel(this.timer);
    this.rest();
  }

  /** Called in each frame. */
  move(): void {
    if (this.isOver) this.stop();
    else this.motion?.update(clock.now);
  }

  private get isOver(): boolean {
    return !!(this.target as { destroyed?: boolean }).destroyed;
  }

  private add(step: (done: () => void) => void): this {
    this.steps.push(step);
    if (!this.busy) {
      this.busy = true;
      const chains = running.get(this.target) ?? new Set();
      running.set(this.target, chains.add(this));
      this.next();
    }
    return this;
  }

  private next(): void {
    if (this.at >= this.steps.length && this.loops) this.at = 0;
    const step = this.isOver ? undefined : this.steps[this.at++];
    this.motion = undefined;
    if (step) step(() => this.next());
    else {
      this.at = this.steps.length;
      this.rest();
    }
  }

  private rest(): void {
    this.busy = false;
    const chains = running.get(this.target);
    chains?.delete(this);
    if (chains?.size === 0) running.delete(this.target);
  }
}
