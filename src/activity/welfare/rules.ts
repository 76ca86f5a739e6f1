import { Tuning } from '../../config/tuning';

/** Number of days in the calendar. */
export const CYCLE = 30;
/** Number of gift sets for the calendar. They take turns. */
export const SETS = 3;

/** Cards with privileges, by their number in the shop. */
export const [MONTH_CARD, LASTING_CARD] = [1900, 1901];
/** Percent that each card adds to idle time. */
export const cardGains: Record<number, number> = {
  [MONTH_CARD]: Tuning.monthCardGain,
  [LASTING_CARD]: Tuning.lastingCardGain,
};
