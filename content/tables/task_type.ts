/*
 * Keeps the goals of timed tasks and writes two rows for each, the small amount before the large
 * one.
 */
import type { TaskTypeVo } from '../../src/activity/timedTasks/tables';
import { Functions } from '../../src/config/functions';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { type Deed, deeds } from './deeds';

/** Goals of timed tasks, each with a small and a large amount. */
export const timed: [deed: Deed, fun: number, words: string, small: number, large: number][] = [
  ['arena', Functions.arena, '竞技挑战{0}次', 3, 10],
  ['boss', Functions.soloBosses, '打主城首领{0}次', 2, 5],
  ['dungeon', Functions.dungeons, '打每日副本{0}次', 2, 4],
  ['garden', Functions.garden, '药园采收{0}次', 5, 15],
  ['strengthen', Functions.enhancing, '强化装备{0}次', 10, 50],
  ['recruit', Functions.recruitment, '招募英雄{0}次', 2, 10],
];

/**
 * The pattern skips the function and the words, so `amounts` holds just the two numbers. The
 * second goal gets ids 3 and 4; a third amount would clash with the next goal's first id.
 */
const rows = timed.flatMap(([deed, , , ...amounts], t) =>
  amounts.map((value, k): RowOf<typeof TaskTypeVo> => ({ id: t * 2 + k + 1, key: deeds[deed], type: 1, value })),
);

export default { table: 'task_type', part: 4, rows } satisfies Table;
