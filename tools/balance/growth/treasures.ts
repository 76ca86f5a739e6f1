import { passing } from '../../../server/core/feature';
import { rows, tuned } from '../../../server/core/tables';
import { type Growing, gainsOf } from '../../../server/growth/treasures';
import { Functions } from '../../../src/config/functions';
import { addAll, type Values } from '../../../src/config/growth';
import type { RowOf } from '../../../src/config/loading/table';
import type { DebrisVo } from '../../../src/config/tables/DebrisDefinition';
import { Tuning } from '../../../src/config/tuning';
import type { BaoWuLvVo, BaoWuVo, BaoWuZhLVo } from '../../../src/growth/treasures/tables';
import { entriesOf } from '../bag';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const kinds = rows<RowOf<typeof BaoWuVo>>('treasure');
const chips = rows<RowOf<typeof DebrisVo>>('item_chip');
const enhancing = rows<RowOf<typeof BaoWuLvVo>>('treasure_level', 'quality');
const refining = rows<RowOf<typeof BaoWuZhLVo>>('treasure_refine', 'quality');

const ownedBy = passing((_walker: Walker) => [] as Growing[]);
const rowOf = ({ itemId }: Growing) => kinds.find(itemId)!;

/** Of each kind the best goes to the first hero, and so on. */
const wornBy = (walker: Walker, place: number): Growing[] =>
  [1, 2, 3, 4].flatMap((type) => {
    const same = ownedBy(walker).filter((one) => rowOf(one).type === type);
    return same
      .sort((a, b) => rowOf(b).quality! - rowOf(a).quality! || b.enhanceLv - a.enhanceLv)
      .slice(place, place + 1);
  });

function enhance({ bag }: Walker, treasure: Growing): boolean {
  const next = treasure.enhanceLv + 1;
  const { level_cost, stage_cost } = enhancing.find(rowOf(treasure).quality!)!;
  const rises =
    next <= tuned(Tuning.lastTreasureLevel) && (next % 10 ? bag.pay(level_cost, next) : bag.pay(stage_cost, next / 10));
  if (rises) treasure.enhanceLv = next;
  return rises;
}
function refine({ bag }: Walker, treasure: Growing): boolean {
  const next = treasure.castLv + 1;
  const rises =
    next <= tuned(Tuning.lastTreasureRefining) && bag.pay(refining.find(rowOf(treasure).quality!)!.cost, next);
  if (rises) treasure.castLv = next;
  return rises;
}

/** Treasures, made of fragments. What nobody can wear grows no further. */
export default {
  fun: Functions.treasures,
  grow(walker) {
    for (const { id, requirement, reward = '' } of chips.all.filter(({ type }) => type === 4)) {
      const [[, itemId]] = entriesOf(reward);
      while (walker.bag.pay(`[chip:${id}:${requirement}]`)) ownedBy(walker).push({ itemId, enhanceLv: 0, castLv: 0 });
    }
    const worn = walker.team.members.flatMap((_, place) => wornBy(walker, place));
    raise(
      worn,
      ({ enhanceLv }) => enhanceLv,
      (one) => enhance(walker, one),
    );
    raise(
      worn,
      ({ castLv }) => castLv,
      (one) => refine(walker, one),
    );
  },
  looks: (walker) => ownedBy(walker).length,
  hero(walker, member) {
    const sums: Values = {};
    for (const one of wornBy(walker, walker.team.members.indexOf(member))) addAll(sums, gainsOf(one));
    return sums;
  },
} satisfies Growth;
