import { Functions } from '../../src/config/functions';
import type { HallRules } from '../core/feature';
import { isOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';

/**
 * Gives the tokens of an event for what players do anyway. Each kind of deed brings them once a day, for up to `most`
 * kinds. Games of chance bring none, as players spend the tokens there. Nothing comes before events are open to the
 * player.
 */
export const firstDeeds = (
  gift: string,
  most = Number.POSITIVE_INFINITY,
): Required<Pick<HallRules<{ done: string[] }>, 'begin' | 'countDeed' | 'newDay'>> => ({
  begin: () => ({ done: [] }),
  countDeed(player, record, deed, amount) {
    const isNew = !!amount && deed !== 'luck' && !record.done.includes(deed);
    if (isNew && record.done.length < most && isOpen(player, Functions.events)) {
      record.done.push(deed);
      grantQuietly(player, gift);
    }
    // The client shows only the tokens, and not for what they came.
    return false;
  },
  newDay(_, record) {
    record.done = [];
  },
});
