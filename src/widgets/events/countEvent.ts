import { ActivityData } from '../../activity/hub/ActivityData';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import type { Image } from '../../engine/image';
import type { Label } from '../../engine/label';

/** Ids of an event's own words for the time that is left. */
export interface TimeWords {
  /** Stands before the time, unless a label of its own does. */
  before?: number;
  /** Days and hours. */
  days?: number;
  /** Stands in place of the time when the event is over. */
  over?: number;
  /** Stands alone when the event is over. */
  end?: number;
}

/** Shows how long an event lasts, in its own words. */
export const countEvent = (label: Label, until = 0, { before, days, over, end = 1004325 /* 已结束 */ }: TimeWords) =>
  countDown(label, until, {
    text(left) {
      if (left <= 0 && !over) return getLanguage(end);
      const time = left > 0 ? TimeUtil.formatDays(left, days) : getLanguage(over!);
      return before ? getLanguage(before) + time : time;
    },
  });

/** Shows the days and hours that an event still lasts. They change only when the page is shown again. */
export function showDaysLeft(label: Label, hall: number): void {
  stopCountdown(label);
  label.text = TimeUtil.getLastDayHour(Math.max(0, ActivityData.instance.getLastTime(hall)));
}

/** Shows on the banner how long an event still lasts, or that it is over. */
export function showEnd({ time, timeGround }: { time: Label; timeGround: Image }, endTime?: number): void {
  timeGround.visible = true;
  countDays(time, endTime);
}
