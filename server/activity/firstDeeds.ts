import { Functions } from '../../src/config/functions';
import type { HallRules } from '../core/feature';
import { isOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';

/**
 * The tokens of an event come with what players do anyway: the first time each day for each kind of deed, up to a
 * number of kinds; games of chance bring none, as tokens are played there. They wait until the player can see events at all.
 */
export const firstDeeds = (
  gift: string,
  most = Number.POSITIVE_INFINITY,
): Required<Pick<HallRules<{ done: string[] }>, 'begin' | 'did' | 'newDay'>> => ({
  begin: () => ({ done: [] }),
  did(player, record, deed, amount) {
    const isNew = !!amount && deed !== 'luck' && !record.done.includes(deed);
    if (!isNew || record.done.length >= most || !isOpen(player, Functions.events)) return false;
    record.done.push(deed);
    grantQuietly(player, gift);
    return false;
  },
  newDay(_, record) {
    record.done = [];
  },
});
