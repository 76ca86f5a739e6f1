/*
 * Turns the number of a day's attempts into chest rewards, without playing the fights.
 */
import { rows } from '../../../server/core/tables';
import type { TaskBoxVo } from '../../../src/activity/targets/tables';
import { Attempts } from '../../../src/config/attempts';
import { Chests } from '../../../src/config/chests';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { Mode } from '../parts';

const chests = rows<RowOf<typeof TaskBoxVo>>('task_box').all.filter(({ type }) => type === Chests.challenges);

/** Fights of the contest's preliminary. Their number opens chests. */
export default {
  fun: Functions.contest,
  tries: Attempts.contest,
  day(walker, tries) {
    // Chests add up: if their values were 5 and 10, 10 tries would open both. Nothing carries over
    // to the next day.
    for (const { value, reward } of chests) if (value! <= tries) walker.receive(reward);
  },
} satisfies Mode;
