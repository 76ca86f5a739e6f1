import { closest } from '../../engine/component';
import type { Label } from '../../engine/label';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { HongDianData } from '../redDots/HongDianData';
import { getLanguage } from '../text/LanguageManager';
import { ServerClock } from './ServerClock';
import { TimerUtil } from './TimerUtil';
import { TimeUtil } from './TimeUtil';

/** Times from this number on are in milliseconds, lower ones in seconds. */
const FIRST_IN_MILLISECONDS = 100_000_000_000;

/** Milliseconds until then by the server's clock, 0 once it is past. Activities end in seconds or in milliseconds. */
export const timeLeft = (end = 0): number => Math.max(0, timeUntil(end));
/** Milliseconds until then by the server's clock, below 0 once it is past. */
export function timeUntil(end = 0): number {
  const left = (end < FIRST_IN_MILLISECONDS ? end * 1000 : end) - ServerClock.instance.mvcTime;
  HongDianData.instance.lookAtEnd(left);
  return left;
}

interface CountdownLooks {
  /** What the label shows of the milliseconds that are left. */
  text?: (left: number) => string;
  /** Called when the time is up. */
  done?: () => void;
}

class Countdowns {
  readonly ticks = new WeakMap<Label, () => void>();
}

/**
 * Lets a label show the time left until then. It ends when the time is up, when the label gets another countdown, and
 * when the label is no longer on the stage: a view starts it again whenever it is shown.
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

const OVER = 1004325 /* 已结束 */;
/** Counts down the days of an event, and says at the end that it is over. */
export const countDays = (label: Label, end = 0): void =>
  countDown(label, end, { text: (left) => (left > 0 ? TimeUtil.formatDays(left) : getLanguage(OVER)) });

export function stopCountdown(label: Label): void {
  const { ticks } = single(Countdowns);
  const tick = ticks.get(label);
  if (tick) TimerUtil.delFun(tick);
  ticks.delete(label);
}
