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

/** Tells the client of the road's task, unless it counts another deed than `deed`. */
export function tellRoad(player: Player, deed?: string): void {
  const task = taskOf(player);
  if (deed && deedOf(task) !== deed) return;
  player.tell(TASKS, { taskId: task.id, taskType: GUIDE, judge: progressOf(player, task, 'ever') }, GUIDE);
}

export function claimOnRoad(player: Player, id: number): void {
  const task = taskOf(player);
  const { value, reward, next } = task;
  // The last one is never claimed: the tasks of the day stand in its place.
  if (id !== task.id || progressOf(player, task, 'ever') < value || !next) throw new Refusal(Codes.missing);
  road(player).id = next;
  grantQuietly(player, reward);
  tellRoad(player);
}
