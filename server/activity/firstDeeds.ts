import { Functions } from '../../src/config/functions';
import type { HallRules } from '../core/feature';
import { isOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';

/**
 * The tokens of an event come with what players do anyway: the first time each day for each kind of deed, up to a
 * number of kinds. They wait until the player can see events at all.
 */
export const firstDeeds = (
  gift: string,
  most = Number.POSITIVE_INFINITY,
): Required<Pick<HallRules<{ done: string[] }>, 'begin' | 'did' | 'newDay'>> => ({
  begin: () => ({ done: [] }),
  did(player, record, deed, amount) {
    if (!isOpen(player, Functions.events) || !amount || record.done.length >= most || record.done.includes(deed))
      return false;
    record.done.push(deed);
    grantQuietly(player, gift);
    return false;
  },
  newDay(_, record) {
    record.done = [];
  },
});
