import { closest } from '../../engine/component';
import type { Label } from '../../engine/label';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { SECOND } from '../../engine/units';
import { HongDianData } from '../redDots/HongDianData';
import { getLanguage } from '../text/LanguageManager';
import { ServerClock } from './ServerClock';
import { TimerUtil } from './TimerUtil';
import { TimeUtil } from './TimeUtil';

/** Times from this number on are in milliseconds. Smaller ones are in seconds. */
const FIRST_IN_MILLISECONDS = 100_000_000_000;

/** Milliseconds until a time of the server's clock, or 0 if it is over. `end` can be in seconds or milliseconds. */
export const timeLeft = (end = 0): number => Math.max(0, timeUntil(end));
/** Milliseconds until a time of the server's clock. Below 0 if the time is over. */
export function timeUntil(end = 0): number {
  const left = (end < FIRST_IN_MILLISECONDS ? end * SECOND : end) - ServerClock.instance.mvcTime;
  HongDianData.instance.refreshAfter(left);
  return left;
}

interface CountdownLooks {
  /** Writes the milliseconds that are left. */
  text?: (left: number) => string;
  /** Called when the time is up. */
  done?: () => void;
}

class Countdowns {
  readonly ticks = new WeakMap<Label, () => void>();
}

/**
 * Shows the time that is left on a label. This stops when the time is over, when the label gets another countdown, or
 * when it leaves the stage. Views therefore start it each time that they are shown.
 */
export function countDown(label: Label, end: number, { text = TimeUtil.format, done }: CountdownLooks = {}): void {
  stopCountdown(label);
  const show = () => {
    const left = timeLeft(end);
    label.text = text(left);
    if (left > 0) return;
    stopCountdown(label);
    done?.();
  };
  const tick = () => (closest(label, Stage) ? show() : stopCountdown(label));
  single(Countdowns).ticks.set(label, tick);
  TimerUtil.addFun(tick);
  show();
}

/** Ids of an event's own words for the time that is left. */
export interface TimeWords {
  /** Stands before the time, unless a label of its own does. */
  before?: number;
  /** Days and hours. */
  days?: number;
  /** Whether the seconds show on all days, not only on the last one. */
  seconds?: boolean;
  /** Stands in place of the time when the event is over. */
  over?: number;
  /** Stands alone when the event is over. */
  end?: number;
}

/** Shows the days that are left of an event. At the end, the label says that the event is over. */
export function countDays(label: Label, until = 0, words: TimeWords = {}): void {
  const { before, days, seconds, over, end = 1004325 /* 已结束 */ } = words;
  countDown(label, until, {
    text(left) {
      if (left <= 0 && !over) return getLanguage(end);
      const text = () => (seconds ? TimeUtil.format(left) : TimeUtil.formatDays(left, days));
      const time = left > 0 ? text() : getLanguage(over!);
      return before ? getLanguage(before) + time : time;
    },
  });
}

export function stopCountdown(label: Label): void {
  const { ticks } = single(Countdowns);
  const tick = ticks.get(label);
  if (tick) TimerUtil.delFun(tick);
  ticks.delete(label);
}
