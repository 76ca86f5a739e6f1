/*
 * Pays a day's digging as an average, without chance: the attempts are split among the open mines
 * of one depth.
 */
import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { YewaiVo } from '../../../src/modes/wilds/tables';
import type { Mode } from '../parts';

const mineKinds = rows<RowOf<typeof YewaiVo>>('wf_yewai');

/** Digs the deepest mines, each as often as its weight says. */
export default {
  fun: Functions.mines,
  tries: Attempts.mines,
  day(walker, tries) {
    const open = mineKinds.all.filter(({ level_lord }) => Number(level_lord) <= walker.level);
    // The depth comes from the last open row, so deeper mines have to stand later in the table.
    const deepest = open.filter(({ level_mine }) => level_mine === open.at(-1)!.level_mine);
    const whole = deepest.reduce((sum, { weight }) => sum + weight!, 0);
    // The shares add up to `tries`: weights 30 and 10 turn 8 tries into 6 and 2. With no open mine
    // the sum is 0, but then nothing is divided by it.
    for (const { base_reward, weight } of deepest) walker.receive(base_reward, (tries * weight!) / whole);
  },
} satisfies Mode;
