import type { MultiMovieClip } from '../../core/anim/EffectUtil';
import { MathUtil } from '../../core/util/MathUtil';
import { ease, tween } from '../../engine/tween';

// The ways of arrows, spells and other things that fighters send at each other.

/** Milliseconds for which the thing grows in the hand, and until it arrives. */
const START_DELAY = 80;
export const ARRIVAL_TIME = 310;
const FLIGHT_TIME = ARRIVAL_TIME - START_DELAY;
/** Height of a fighter's chest in pixels. Everything starts from there. */
const CHEST_HEIGHT = 56;
const LOB_HEIGHT = 110;
const HOP_HEIGHT = 46;

type Flight = (clip: MultiMovieClip, x: number, y: number) => void;

export const straightOn: Flight = (clip, x, y) => {
  clip.angle = clip.scale.x > 0 ? MathUtil.getAngle(clip.x, clip.y, x, y) : MathUtil.getAngle(x, y, clip.x, clip.y);
  tween<MultiMovieClip>(clip).wait(START_DELAY).to({ x, y }, FLIGHT_TIME, ease.quadIn);
};

/** A flight in several leaps, each `high` pixels high. */
const leaping =
  (leaps: number, high: number): Flight =>
  (clip, x, y) => {
    const [from, ms] = [clip.y, FLIGHT_TIME / leaps];
    tween<MultiMovieClip>(clip).wait(START_DELAY).to({ x }, FLIGHT_TIME);
    const path = tween<MultiMovieClip>(clip).wait(START_DELAY);
    for (let k = 0; k < leaps; k++) {
      const at = (part: number) => from + ((y - from) * (k + part)) / leaps;
      path.to({ y: at(0.5) - high }, ms / 2, ease.quadOut).to({ y: at(1) }, ms / 2, ease.quadIn);
    }
  };

/** Ways in which things fly, by the names in the rows of skills. */
export const flights: Record<string, Flight> = {
  flies: straightOn,
  lobs: leaping(1, LOB_HEIGHT),
  hops: leaping(3, HOP_HEIGHT),
  /** Runs along the floor, and on past the target. */
  runs: (clip, x, y) => {
    clip.y += CHEST_HEIGHT / 2;
    tween<MultiMovieClip>(clip)
      .wait(START_DELAY)
      .to({ x: x + (x - clip.x) / 4, y: y + CHEST_HEIGHT / 2 }, FLIGHT_TIME * 1.25);
  },
};
