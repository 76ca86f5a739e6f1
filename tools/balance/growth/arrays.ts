/*
 * Buys levels for the arrays that a walker's stage has opened, and turns these levels into gains.
 * Levels start at 1 and are stored in table order, so one index finds both the row and its level.
 * Growing changes the numbers in place, and the gains are summed from them on each call.
 */
import { passing } from '../../../server/core/feature';
import { rows, tuned } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import { add, type Values } from '../../../src/config/growth';
import type { RowOf } from '../../../src/config/loading/table';
import { Tuning } from '../../../src/config/tuning';
import { arrayCost } from '../../../src/player/lineUp/rules';
import type { TacticalVo } from '../../../src/player/lineUp/tables';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const arrays = rows<RowOf<typeof TacticalVo>>('formation');

const levels = passing((_walker: Walker) => arrays.all.map(() => 1));
const open = ({ stage }: Walker): number[] => [...arrays.all.keys()].filter((k) => stage >= arrays.all[k].condition!);

/** Arrays of the line-up: all of them help, and the last one gives its special gains. */
export default {
  fun: Functions.arrays,
  grow(walker) {
    const own = levels(walker);
    raise(
      open(walker),
      (k) => own[k],
      (k) => {
        const rises = walker.bag.take(arrayCost(arrays.all[k], own[k], tuned(Tuning.lastArrayLevel)));
        if (rises) own[k]++;
        return rises;
      },
    );
  },
  shared(walker) {
    const sums: Values = {};
    for (const k of open(walker)) add(sums, arrays.all[k].effect, levels(walker)[k]);
    const used = open(walker).at(-1);
    // Index 0 is a valid array, so the test is for undefined, which at(-1) gives while none is
    // open.
    if (used !== undefined) add(sums, arrays.all[used].special_effect, levels(walker)[used]);
    return sums;
  },
} satisfies Growth;
