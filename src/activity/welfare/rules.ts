import { Tuning } from '../../config/tuning';

/** Days of signing in until the rewards begin anew. */
export const CYCLE = 30;
/** Sets of rewards that take turns, one for each of these cycles. */
export const SETS = 3;

/** Cards of privileges, as goods of their hall. */
export const [MONTH_CARD, LASTING_CARD] = [1900, 1901];
/** How many percent more idle time brings with each card. */
export const cardGains: Record<number, number> = {
  [MONTH_CARD]: Tuning.monthCardGain,
  [LASTING_CARD]: Tuning.lastingCardGain,
};
