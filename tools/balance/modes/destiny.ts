/*
 * Moves each walker over a ring of cells by seeded dice and pays for the cells it lands on.
 * Position, moves and luck are kept between days. The position runs on from week to week, while
 * the moves start again after the chests are paid.
 */
import { trialAt } from '../../../content/tables/trials';
import { transient } from '../../../server/core/feature';
import { seeded } from '../../../server/core/seeded';
import { rows } from '../../../server/core/tables';
import type { TaskBoxVo } from '../../../src/activity/targets/tables';
import { Attempts } from '../../../src/config/attempts';
import { Chests } from '../../../src/config/chests';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import { WEEK_DAYS } from '../../../src/engine/units';
import { Cells, FACES } from '../../../src/modes/wilds/destiny/rules';
import type { YewaiDestinyVo } from '../../../src/modes/wilds/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const cells = rows<RowOf<typeof YewaiDestinyVo>>('wf_destiny');
const chests = rows<RowOf<typeof TaskBoxVo>>('task_box').all.filter(({ type }) => type === Chests.destiny);

const board = transient((_walker: Walker) => ({ at: 0, moves: 0, luck: seeded(139) }));

/** Throws dice and moves over the board. Pedlars are left out. The moves of a week open chests. */
export default {
  fun: Functions.destiny,
  tries: Attempts.destiny,
  day(walker, tries) {
    const record = board(walker);
    for (let k = 0; k < tries; k++) {
      record.at += 1 + Math.floor(record.luck() * FACES);
      // `at` itself is never wrapped; the remainder does that. On a board of 40 cells, position 43
      // is the cell with index 3.
      const { type, item, consume, drop_id } = cells.all[record.at % cells.all.length];
      // The opponent belongs to the stage before the present one.
      const isWon = type === Cells.item || (type === Cells.fight && beats(walker, trialAt(walker.stage - 1)));
      if (isWon) walker.receive(item);
      else if (type === Cells.box && walker.bag.pay(consume)) walker.receive(`[drop:${drop_id}:1]`);
    }
    record.moves += tries;
    // On other days the moves are kept. They are added above this check, so the last day's throws
    // still count for the chests.
    if (walker.day % WEEK_DAYS) return;
    for (const { value, reward } of chests) if (value! <= record.moves) walker.receive(reward);
    record.moves = 0;
  },
} satisfies Mode;
