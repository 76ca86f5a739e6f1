import type { HallRules } from '../core/feature';
import { grantQuietly } from '../core/goods';

/**
 * What an event is played with comes with what players do anyway: the first time each day for each kind of deed, and for so
 * many kinds.
 */
export const firstDeeds = (
  gift: string,
  most = Number.POSITIVE_INFINITY,
): Required<Pick<HallRules<{ done: string[] }>, 'begin' | 'did' | 'newDay'>> => ({
  begin: () => ({ done: [] }),
  did(player, record, deed, amount) {
    if (!amount || record.done.length >= most || record.done.includes(deed)) return false;
    record.done.push(deed);
    grantQuietly(player, gift);
    return false;
  },
  newDay(_, record) {
    record.done = [];
  },
});
