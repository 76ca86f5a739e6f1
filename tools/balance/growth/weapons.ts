/*
 * Keeps a map from weapon id to levels for each walker and spends the bag on it. Waking comes
 * first in `grow`, so a weapon that wakes now can already rise in the same call. `looks` and
 * `lineUp` only read the map.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { costOf, type Growth as Grown, weaponGains } from '../../../server/growth/weapons';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { ShenBingVo } from '../../../src/growth/weapons/tables';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const weapons = rows<RowOf<typeof ShenBingVo>>('wf_arms');

const awake = transient((_walker: Walker) => new Map<number, Grown>());

/** Divine weapons. They wake as soon as possible, and all grow together. */
export default {
  fun: Functions.weapons,
  grow(walker) {
    const record = awake(walker);
    for (const { id, activation } of weapons.all) {
      if (!record.has(id!) && walker.bag.pay(activation)) record.set(id!, { enhance: 1, refine: 1, star: 1 });
    }
    // Stars come last, so the other two tracks are paid for before them.
    const tracks = ['enhance', 'refine', ...(walker.isOpen(Functions.weaponStars) ? ['star' as const] : [])] as const;
    for (const track of tracks) {
      raise(
        [...record],
        ([, growth]) => growth[track],
        ([id, growth]) => {
          // The cost depends on the present level, so it has to be taken before the increment.
          // `raise` gets the result back.
          const rises = walker.bag.take(costOf(weapons.find(id)!, track, growth[track]));
          if (rises) growth[track]++;
          return rises;
        },
      );
    }
  },
  looks: (walker) => awake(walker).size,
  lineUp: (walker) => weaponGains(awake(walker)),
} satisfies Growth;
