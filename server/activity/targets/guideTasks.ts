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

/** Tells the client of the present task. With a `deed`, does so only if this task counts it. */
export function sendRoad(player: Player, deed?: string): void {
  const task = taskOf(player);
  if (deed && deedOf(task) !== deed) return;
  player.pushLater(TASKS, { taskId: task.id, taskType: GUIDE, judge: progressOf(player, task, 'ever') }, GUIDE);
}

export function claimOnRoad(player: Player, id: number): void {
  const task = taskOf(player);
  const { reward, next } = task;
  // The last task is never claimed, as the main screen shows the daily tasks in its place.
  if (id !== task.id || progressOf(player, task, 'ever') < task.value || !next) throw new Refusal(Codes.missing);
  saved(player).id = next;
  grantQuietly(player, reward);
  sendRoad(player);
}
