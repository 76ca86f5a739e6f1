/*
 * Pays fragments for treasures, shares the treasures out among the heroes by rank, and raises the
 * worn ones. Who wears what is not stored but worked out from the owned list whenever it is
 * needed, so a better treasure moves to the front by itself.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { type Growing, treasureGains, treasureRules } from '../../../server/growth/treasures';
import { Functions } from '../../../src/config/functions';
import { addAll, type Values } from '../../../src/config/growth';
import type { RowOf } from '../../../src/config/loading/table';
import type { DebrisVo } from '../../../src/config/tables/DebrisDefinition';
import type { BaoWuVo } from '../../../src/growth/treasures/tables';
import { entriesOf } from '../bag';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const treasureKinds = rows<RowOf<typeof BaoWuVo>>('treasure');
const chips = rows<RowOf<typeof DebrisVo>>('item_chip');

const ownedBy = transient((_walker: Walker) => [] as Growing[]);
const rowOf = ({ itemId }: Growing) => treasureKinds.find(itemId)!;

/** What a hero wears. The first hero has the best treasure of each kind, the second one the next best, and so on. */
const wornBy = (walker: Walker, place: number): Growing[] =>
  [1, 2, 3, 4].flatMap((type) => {
    const same = ownedBy(walker).filter((one) => rowOf(one).type === type);
    // Quality decides, then the enhancing level. With qualities 5, 4, 4 and levels 0, 3, 7, the
    // first hero gets the 5, the second the 4 at level 7, the third the other. A fourth hero gets
    // nothing. Sorting leaves the owned list alone, as filter has made a new array.
    return same
      .sort((a, b) => rowOf(b).quality! - rowOf(a).quality! || b.enhanceLv - a.enhanceLv)
      .slice(place, place + 1);
  });

/** Treasures, made from fragments. Only those that heroes wear are raised. */
export default {
  fun: Functions.treasures,
  grow(walker) {
    for (const { id, requirement, reward = '' } of chips.all.filter(({ type }) => type === 4)) {
      const [[, itemId]] = entriesOf(reward);
      while (walker.bag.pay(`[chip:${id}:${requirement}]`)) ownedBy(walker).push({ itemId, enhanceLv: 0, castLv: 0 });
    }
    // Chosen once, before any raising, because new levels can change the ranks. These are the
    // owned objects themselves, so the increments below reach the owned list.
    const worn = walker.team.members.flatMap((_, place) => wornBy(walker, place));
    raise(
      worn,
      ({ enhanceLv }) => enhanceLv,
      (one) => {
        const rises = walker.bag.take(treasureRules.enhancing(one.enhanceLv, rowOf(one).quality!));
        if (rises) one.enhanceLv++;
        return rises;
      },
    );
    raise(
      worn,
      ({ castLv }) => castLv,
      (one) => {
        const rises = walker.bag.take(treasureRules.refining(one.castLv, rowOf(one).quality!));
        if (rises) one.castLv++;
        return rises;
      },
    );
  },
  // Counts all owned treasures, worn or not.
  looks: (walker) => ownedBy(walker).length,
  hero(walker, member) {
    const sums: Values = {};
    for (const one of wornBy(walker, walker.team.members.indexOf(member))) addAll(sums, treasureGains(one));
    return sums;
  },
} satisfies Growth;
