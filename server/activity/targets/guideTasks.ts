import { GUIDE } from '../../../src/activity/targets/rules';
import { slice } from '../../core/feature';
import { grantQuietly } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { rows } from '../../core/tables';
import { deedOf, progressOf, TASKS, type Task } from './tally';

// The road of tasks that the main screen shows above the fight, one at a time. Deeds count even if the player did them
// before the task came up.

const tasks = rows<Task>('guide_task');

/** Accounts that start far into the game have done the first tasks already. */
const saved = slice('guideTasks', ({ past }: Player) => ({
  id: (tasks.all.find((task) => deedOf(task) === 'stage' && task.value > past) ?? tasks.all.at(-1)!).id,
}));
const taskOf = (player: Player): Task => tasks.find(saved(player).id)!;

const isDone = (player: Player, task: Task): boolean => progressOf(player, task, 'ever') >= task.value;

/** The tasks that follow, up to the first that isn't done yet. */
function tasksBehind(player: Player, { next }: Task): Task[] {
  const task = next ? tasks.find(next)! : undefined;
  if (!task?.next) return [];
  return isDone(player, task) ? [task, ...tasksBehind(player, task)] : [task];
}

/**
 * Tells the client of the present task. With a `deed`, does so only if this task counts it, or one that is claimed
 * along with it.
 */
export function tellRoad(player: Player, deed?: string): void {
  const task = taskOf(player);
  const behind = tasksBehind(player, task);
  if (deed && ![task, ...behind].some((one) => deedOf(one) === deed)) return;
  const along = behind.filter((one) => isDone(player, one)).length;
  player.tell(TASKS, { taskId: task.id, taskType: GUIDE, judge: progressOf(player, task, 'ever'), along }, GUIDE);
}

export function claimOnRoad(player: Player, id: number): void {
  const task = taskOf(player);
  const { reward, next } = task;
  // The last task is never claimed, as the main screen shows the daily tasks in its place.
  if (id !== task.id || !isDone(player, task) || !next) throw new Refusal(Codes.missing);
  saved(player).id = next;
  grantQuietly(player, reward);
  tellRoad(player);
}
