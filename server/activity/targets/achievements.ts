import { ACHIEVEMENT, CLAIMABLE, CLAIMED, UNDER_WAY } from '../../../src/activity/targets/rules';
import type { TaskBoxVo } from '../../../src/activity/targets/tables';
import { Chests } from '../../../src/config/chests';
import { Functions } from '../../../src/config/functions';
import { slice } from '../../core/feature';
import { isOpen, requireOpen } from '../../core/gates';
import { grantQuietly } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import { countOf, deedOf, progressOf, TASKS, type Task, tally } from './tally';

// Achievements come in groups of steps. Claimed steps give points, points lead to levels, and each level has a chest.

const tasks = rows<Task>('task_achieve');
const groups = [...new Set(tasks.all.map(({ group }) => group))].map((group) =>
  tasks.all.filter((task) => task.group === group),
);

export type Box = Row<typeof TaskBoxVo>;
const levels = rows<Box>('task_box').all.filter(({ type }) => type === Chests.achievements);
const boxOf = (level: number): Box | undefined => levels.find((box) => box.level === level);

/** Levels whose chest was taken. */
const savedClaims = slice('achievements', () => new Set<number>());

/** The first step of a group that isn't claimed. When all are claimed, the last step. */
const stepOf = (player: Player, group: Task[]): Task =>
  group.find(({ id }) => !tally(player, 'ever').claimed.has(id)) ?? group.at(-1)!;

function recordOf(player: Player, task: Task) {
  const judge = progressOf(player, task, 'ever');
  const isClaimed = tally(player, 'ever').claimed.has(task.id);
  const taskState = isClaimed ? CLAIMED : judge >= task.value ? CLAIMABLE : UNDER_WAY;
  return { taskId: task.id, taskType: ACHIEVEMENT, judge, taskState };
}

/** Tells the client of achievements: those that count `deed`, or all. */
export function sendAchievements(player: Player, deed?: string): void {
  for (const group of groups) {
    if (deed && deedOf(group[0]) !== deed) continue;
    player.pushLater(TASKS, recordOf(player, stepOf(player, group)), `${ACHIEVEMENT}:${group[0].group}`);
  }
}

export function claimAchievement(player: Player, id: number): void {
  requireOpen(player, Functions.achievements);
  const task = tasks.find(id);
  const isNext = task && stepOf(player, groups.find((group) => group.includes(task))!) === task;
  if (!isNext || recordOf(player, task).taskState !== CLAIMABLE) throw new Refusal(Codes.missing);
  tally(player, 'ever').claimed.add(id);
  grantQuietly(player, `${task.reward};${task.active}`);
  sendAchievements(player, deedOf(task));
}

/** The player's level of achievements, and the points towards the next one. */
function standing(player: Player) {
  const totalAchieve = player.resources.achieve ?? 0;
  let [lv, achieve] = [1, totalAchieve];
  for (let need = boxOf(lv)!.value; achieve >= need && boxOf(lv + 1); need = boxOf(lv)!.value) {
    achieve -= need;
    lv++;
  }
  return { lv, achieve, totalAchieve };
}
/** How many steps were claimed. */
export const achievementsOf = (player: Player): number => tally(player, 'ever').claimed.size;

export const achievementLevel = (player: Player): number => standing(player).lv;

export const achievementProgress = (player: Player) => ({ ...standing(player), rewardLv: [...savedClaims(player)] });

export function claimLevel(player: Player, level: number): void {
  const { lv, achieve } = standing(player);
  const box = boxOf(level);
  const isReached = box && (lv > level || (lv === level && achieve >= box.value));
  if (!isOpen(player, Functions.achievements) || !isReached || savedClaims(player).has(level))
    throw new Refusal(Codes.missing);
  savedClaims(player).add(level);
  grantQuietly(player, box.reward);
}

/**
 * Claims what an account that starts far into the game would have claimed. The first two groups keep one step to claim.
 */
export function claimPast(player: Player): void {
  for (const [k, group] of groups.entries()) {
    const count = countOf(player, deedOf(group[0]), 'ever');
    const done = group.filter(({ value }) => count >= value);
    for (const { id, active } of done.slice(0, k < 2 ? -1 : undefined)) {
      tally(player, 'ever').claimed.add(id);
      grantQuietly(player, active);
    }
  }
  for (let level = 1; level < standing(player).lv - 1; level++) savedClaims(player).add(level);
}
