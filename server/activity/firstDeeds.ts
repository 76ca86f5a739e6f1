import type { HallRules } from '../core/feature';
import { grantQuietly } from '../core/goods';

/**
 * The tokens of an event come with what players do anyway: the first time each day for each kind of deed, up to a
 * number of kinds.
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
