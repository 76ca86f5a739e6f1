import { GUIDE } from '../../../src/activity/targets/rules';
import { slice } from '../../core/feature';
import { grantQuietly } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { rows } from '../../core/tables';
import { deedOf, progressOf, TASKS, type Task } from './tally';

// The tasks above the fight, one after the other. What a player has done before a task comes up counts as well.

const tasks = rows<Task>('guide_task');

/** A player who begins far on the road has done its first tasks. */
const road = slice('guideTasks', ({ past }: Player) => ({
  id: (tasks.all.find((task) => deedOf(task) === 'stage' && task.value > past) ?? tasks.all.at(-1)!).id,
}));
const taskOf = (player: Player): Task => tasks.find(road(player).id)!;

const isDone = (player: Player, task: Task): boolean => progressOf(player, task, 'ever') >= task.value;

/** The tasks behind one up to the first that isn't done yet. */
function tasksBehind(player: Player, { next }: Task): Task[] {
  const task = next ? tasks.find(next)! : undefined;
  if (!task?.next) return [];
  return isDone(player, task) ? [task, ...tasksBehind(player, task)] : [task];
}

/** Tells the client of the road's task, unless neither it nor one that is claimed along with it counts `deed`. */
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
  // The last one is never claimed: the tasks of the day stand in its place.
  if (id !== task.id || !isDone(player, task) || !next) throw new Refusal(Codes.missing);
  road(player).id = next;
  grantQuietly(player, reward);
  tellRoad(player);
}
