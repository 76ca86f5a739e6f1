/*
 * Pays for formation levels out of the walker's bag and adds up what the open formations give to
 * the line-up. The record holds one level for each table row, closed ones included, and growing
 * updates it in place for the later sums.
 */
import { transient } from '../../../server/core/feature';
import { rows, tuned } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import { add, type Values } from '../../../src/config/growth';
import type { RowOf } from '../../../src/config/loading/table';
import { Tuning } from '../../../src/config/tuning';
import { formationCost } from '../../../src/player/lineUp/rules';
import type { TacticalVo } from '../../../src/player/lineUp/tables';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const formations = rows<RowOf<typeof TacticalVo>>('formation');

const levels = transient((_walker: Walker) => formations.all.map(() => 1));
/**
 * Gives positions in the table, not ids. A formation opens as soon as the stage equals its
 * condition.
 */
const open = ({ stage }: Walker): number[] =>
  [...formations.all.keys()].filter((k) => stage >= formations.all[k].condition!);

/** Formations. All of them help the line-up, and the last one adds its special effect. */
export default {
  fun: Functions.formations,
  grow(walker) {
    const record = levels(walker);
    raise(
      open(walker),
      (k) => record[k],
      (k) => {
        const rises = walker.bag.take(formationCost(formations.all[k], record[k], tuned(Tuning.lastFormationLevel)));
        if (rises) record[k]++;
        return rises;
      },
    );
  },
  shared(walker) {
    const sums: Values = {};
    for (const k of open(walker)) add(sums, formations.all[k].effect, levels(walker)[k]);
    const used = open(walker).at(-1);
    // The formation in use counts twice, with its effect above and its special effect here. Before
    // the first one opens there is none, and the sums stay empty.
    if (used !== undefined) add(sums, formations.all[used].special_effect, levels(walker)[used]);
    return sums;
  },
} satisfies Growth;
