/*
 * Once a day, hands over the rewards of the task table's rows whose kind is due and whose function
 * is open.
 */
import { rows } from '../../../server/core/tables';
import type { TaskVo } from '../../../src/activity/targets/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import { WEEK_DAYS } from '../../../src/engine/units';
import type { Mode } from '../parts';

const tasks = rows<RowOf<typeof TaskVo>>('task_daily');
const [DAILY, WEEKLY] = [1, 2];

/** All daily and weekly tasks that are open. */
export default {
  fun: Functions.dailyTasks,
  day(walker) {
    // The remainder is 0 on days 7, 14 and so on, so weekly tasks pay only then.
    const kinds = walker.day % WEEK_DAYS ? [DAILY] : [DAILY, WEEKLY];
    for (const { type, function_id, reward } of tasks.all) {
      if (kinds.includes(type!) && walker.isOpen(function_id)) walker.receive(reward);
    }
  },
} satisfies Mode;
