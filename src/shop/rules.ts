import { Limits } from '../config/shops';

/** For each kind of limit, the field that counts what the player has bought in its present period. */
export const counters: Record<number, 'limitDailyReset' | 'limitNeverReset' | 'limitWeekReset' | 'limitMonthReset'> = {
  [Limits.daily]: 'limitDailyReset',
  [Limits.ever]: 'limitNeverReset',
  [Limits.weekly]: 'limitWeekReset',
  [Limits.monthly]: 'limitMonthReset',
};

/** The price after the discount. A discount only counts if `intro` names a reason for it. */
export const discounted = (count: number, { intro, discount }: { intro?: string; discount?: number }): number =>
  intro && discount ? Math.ceil((count * discount) / 100) : count;

/** The `type` of an activity: it is there always, or from one day of the server to another. */
export const [ALWAYS, BY_DAYS] = [1, 2];
