import { DAY, WEEK_DAYS } from '../../src/engine/units';

// Days and weeks as the clocks of this machine have them. Where those are changed, a day has 23 or 25 hours: so days are
// counted by their midnights, never by hours.

/** Days of the week as `weekdayOf` numbers them. */
export const [SUNDAY, MONDAY, SATURDAY] = [0, 1, 6];
export const weekdayOf = (time: number): number => new Date(time).getDay();

/** The midnight with which the day of that time began, or one some `days` later. */
export const midnight = (time: number, days = 0): number => new Date(time).setHours(24 * days, 0, 0, 0);

export const daysBetween = (first: number, last: number): number =>
  Math.round((midnight(last) - midnight(first)) / DAY);

/** The midnight with which the week of that time began: on a Monday, if nothing else is said. */
export const weekOf = (time: number, firstDay = MONDAY): number =>
  midnight(time, -((weekdayOf(time) - firstDay + WEEK_DAYS) % WEEK_DAYS));

/** Counts the weeks, for whatever changes from week to week. */
export const weekNumberOf = (time: number): number => Math.floor(daysBetween(0, weekOf(time)) / WEEK_DAYS);
