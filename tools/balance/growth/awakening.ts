import { transient } from '../../../server/core/feature';
import { awakeningCost, awakeningGains } from '../../../server/growth/awakening';
import { Functions } from '../../../src/config/functions';
import { LEAST_AWAKENED_GRADE } from '../../../src/growth/awakening/rules';
import type { Growth } from '../parts';
import { gradeOf, type Member, raise } from '../team';
import type { Walker } from '../walker';

/** The jade that fits all heroes. */
const ANY_JADE = 701;

/**
 * The awakening of each place in the line-up. It stays when another hero takes the place, as the furnace gives
 * everything back.
 */
const levels = transient((_walker: Walker) => new Map<Member, number>());

/** Awakening, paid only with jades that fit all heroes, as others come by chance. Nobody soars. */
export default {
  fun: Functions.awakening,
  grow(walker) {
    const record = levels(walker);
    raise(
      walker.team.members.filter((member) => gradeOf(member) >= LEAST_AWAKENED_GRADE),
      (member) => record.get(member) ?? 0,
      (member) => {
        const awakenLv = record.get(member) ?? 0;
        const rises = walker.bag.take(awakeningCost({ ...member.growth, awakenLv }, ANY_JADE));
        if (rises) record.set(member, awakenLv + 1);
        return rises;
      },
    );
  },
  hero: (walker, member) =>
    awakeningGains({ heroId: member.growth.heroId, awakenLv: levels(walker).get(member) ?? 0, soarLv: 0 }),
} satisfies Growth;
