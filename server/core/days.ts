import { DAY, WEEK_DAYS } from '../../src/engine/units';

// Days and weeks in the time zone of this machine. With summer time a day can have 23 or 25 hours, so days are counted
// by midnights, never by hours.

/** Days of the week as `weekdayOf` numbers them. */
export const [SUNDAY, MONDAY, SATURDAY] = [0, 1, 6];
export const weekdayOf = (time: number): number => new Date(time).getDay();

/** The midnight with which the day of `time` began, or the midnight `days` later. */
export const midnight = (time: number, days = 0): number => new Date(time).setHours(24 * days, 0, 0, 0);

export const daysBetween = (first: number, last: number): number =>
  Math.round((midnight(last) - midnight(first)) / DAY);

/** The midnight with which the week of `time` began. Weeks begin on Monday by default. */
export const weekOf = (time: number, firstDay = MONDAY): number =>
  midnight(time, -((weekdayOf(time) - firstDay + WEEK_DAYS) % WEEK_DAYS));

/** Counts the weeks, for whatever changes from week to week. */
export const weekNumberOf = (time: number): number => Math.floor(daysBetween(0, weekOf(time)) / WEEK_DAYS);
