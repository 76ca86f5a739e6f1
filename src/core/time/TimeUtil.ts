import { DAY, HOUR, MINUTE, SECOND } from '../../engine/units';
import { getLanguage } from '../text/LanguageManager';
import { ServerClock } from './ServerClock';

const two = (n: number): string => String(n).padStart(2, '0');

/** Writes durations and dates. All values are in milliseconds, and dates use the device's time zone. */
export class TimeUtil {
  /**
   * Writes a countdown such as 01:05. Hours and days are written only if there are any. Parts of a second are rounded
   * up.
   */
  static format(ms: number, withHours = false): string {
    const [days, hours, minutes, seconds] = partsOf(Math.max(0, Math.ceil(ms / SECOND)) * SECOND);
    const day = days > 0 ? two(days) + getLanguage(1000150 /* 天 */) : '';
    const hour = days > 0 || hours > 0 || withHours ? `${two(hours)}:` : '';
    return `${day}${hour}${two(minutes)}:${two(seconds)}`;
  }

  /** Writes a duration of days, such as 2天3小时. The last day shows as a countdown. `text` is the id of other words. */
  static formatDays(ms: number, text = 1004312 /* {0}天{1}小… */): string {
    if (ms <= DAY) return TimeUtil.format(ms, true);
    const [days, hours] = partsOf(ms);
    return getLanguage(text, days, hours);
  }

  /** Writes a duration as 2天3小时. */
  static getLastDayHour(ms: number): string {
    const [days, hours] = partsOf(ms);
    return getLanguage(hours > 0 ? 1004814 /* {0}天{1}小… */ : 1004835 /* {0}天 */, days, hours);
  }

  /** Writes a duration as 2天3时5秒, without units that are 0. */
  static getLastTime(ms: number): string {
    return partsOf(ms)
      .map((count, k) => (count > 0 ? count + getLanguage(1000150 /* 天… */ + k) : ''))
      .join('');
  }

  /** Writes a date as 2026/01/15. */
  static getTimeString(time: number): string {
    return `${String(new Date(time).getFullYear()).padStart(4, '0')}/${TimeUtil.getTimeString1(time)}`;
  }
  /** Writes date and time as 2026/01/15 10:00:00. */
  static getTimeStringAll(time: number): string {
    return `${TimeUtil.getTimeString(time)} ${clockOf(time)}`;
  }
  /** Writes date and time as 01/15 10:00:00. */
  static getTimeDayTime(time: number): string {
    return `${TimeUtil.getTimeString1(time)} ${clockOf(time)}`;
  }
  /** Writes a date as 01/15. The game also compares days by this text. */
  static getTimeString1(time: number): string {
    const date = new Date(time);
    return `${two(date.getMonth() + 1)}/${two(date.getDate())}`;
  }
  /** Writes a time as 10:00. */
  static getTimeString2(time: number): string {
    return clockOf(time).slice(0, 5);
  }

  /** Whole seconds until the server's day ends. */
  static getZeroTime(): number {
    const { mvcTime } = ServerClock.instance;
    return Math.floor((new Date(mvcTime).setHours(24, 0, 0, 0) - mvcTime) / SECOND);
  }
}

const partsOf = (ms: number): number[] => [
  Math.floor(ms / DAY),
  Math.floor((ms % DAY) / HOUR),
  Math.floor((ms % HOUR) / MINUTE),
  Math.floor((ms % MINUTE) / SECOND),
];

function clockOf(time: number): string {
  const date = new Date(time);
  return [date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':');
}
