import { CLAIMABLE, CLAIMED, DAILY, UNDER_WAY, WEEKLY } from '../../../src/activity/targets/rules';
import { Functions } from '../../../src/config/functions';
import { isOpen, requireOpen } from '../../core/gates';
import { grantQuietly } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { rows } from '../../core/tables';
import { keepUnclaimed } from '../../social/email';
import { deedOf, progressOf, type Span, TASKS, type Task, takeEnded, tally } from './tally';

// Tasks of the day and of the week. They bring points of activity, which open chests.

const tasks = rows<Task>('task_daily');
const spanOf = ({ type }: Task): Span => (type === WEEKLY ? 'week' : 'day');

/** A task can only be claimed while its function is open. */
function recordOf(player: Player, task: Task) {
  const judge = progressOf(player, task, spanOf(task));
  const isClaimed = tally(player, spanOf(task)).claimed.has(task.id);
  const taskState = isClaimed
    ? CLAIMED
    : judge >= task.value && isOpen(player, task.function_id)
      ? CLAIMABLE
      : UNDER_WAY;
  return { taskId: task.id, taskType: DAILY, judge, taskState };
}

/** Tells the client of daily tasks: those that count `deed`, or all. */
export function sendDaily(player: Player, deed?: string): void {
  for (const task of tasks.all) {
    if (!deed || deedOf(task) === deed) player.pushLater(TASKS, recordOf(player, task), `${DAILY}:${task.id}`);
  }
}

/** Sends a letter with the rewards of finished tasks that weren't claimed in time. */
export function endTasks(player: Player): void {
  const left = (['day', 'week'] as const).flatMap((span) => {
    const last = takeEnded(player, span);
    if (!last || !isOpen(player, Functions.dailyTasks)) return [];
    return tasks.all.filter(
      (task) =>
        spanOf(task) === span &&
        !last.claimed.has(task.id) &&
        (last.done[deedOf(task)] ?? 0) >= task.value &&
        isOpen(player, task.function_id),
    );
  });
  if (left.length) keepUnclaimed(player, left.map(paidFor).join(';'));
}

const paidFor = ({ reward, active }: Task): string => `${reward};${active}`;

export function claimDaily(player: Player, id: number, span: Span): void {
  requireOpen(player, Functions.dailyTasks);
  const task = tasks.find(id);
  if (!task || spanOf(task) !== span || recordOf(player, task).taskState !== CLAIMABLE) {
    throw new Refusal(Codes.missing);
  }
  tally(player, span).claimed.add(id);
  grantQuietly(player, paidFor(task));
}
