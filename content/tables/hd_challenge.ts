/*
 * Gives each entry of timed one row for each kind, so a small and a large task share function,
 * text and guide.
 */
import type { TimetaskVo } from '../../src/activity/timedTasks/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { wayTo } from './function';
import { timed } from './task_type';

/** Timed tasks. Larger ones are rarer and bring more. */
const kinds = [
  { quality: 3, weight: 30, reward: some({ gold: 30, trainingPill: 30 }) },
  { quality: 5, weight: 10, reward: some({ gold: 100, highToken: 1 }) },
];

const rows = timed.flatMap(([, fun, intro], t) =>
  kinds.map((kind, k): RowOf<typeof TimetaskVo> => {
    // Ids run on across the entries: with two kinds, the second entry (t = 1) gets 3 and 4.
    // task_type_id takes the same number.
    const id = t * kinds.length + k + 1;
    return { id, ...kind, task_type_id: id, function: fun, intro, guide: wayTo(fun) };
  }),
);

export default { table: 'hd_challenge', part: 4, rows } satisfies Table;
