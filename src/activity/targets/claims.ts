import { Functions } from '../../config/functions';
import { CORE, UI_ID_TARGET } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { Claims, Gained } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { freeOnline } from '../online/claims';
import { ACHIEVEMENT, CLAIMABLE, DAILY } from './rules';
import { TargetData } from './TargetData';
import { TargetAchieveBoxEvent, TargetTaskHydEvent, TargetTaskTakeEvent, TargetTaskTakeEvent1 } from './TargetEvents';
import type { TaskVo } from './tables';

// What the window of the targets claims, and how. One tap claims everything from all tabs.

/** Claims a task of the day or of the week. */
export function claimTask({ taskId: id, type }: TaskVo, gained?: Gained): void {
  const claim =
    type === DAILY ? new TargetTaskTakeEvent({ id, typee: DAILY, gained }) : new TargetTaskTakeEvent1({ id, gained });
  MvcEventDispatcher.dispatch(CORE, claim);
}

export const claimAchievement = ({ taskId: id }: TaskVo, gained?: Gained): void =>
  MvcEventDispatcher.dispatch(CORE, new TargetTaskTakeEvent({ id, typee: ACHIEVEMENT, gained }));

function freeTasks(): Claims {
  const targets = TargetData.instance;
  const chests = targets.chests.filter((pair) => targets.isChestDue(pair));
  return [
    ...targets.dueTasks.map((task): Claims[number] => [`task${task.taskId}`, (gained) => claimTask(task, gained)]),
    ...chests.map(({ free: { level: id } }): Claims[number] => [
      `chest${id}`,
      (gained) => MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetTaskHydEvent({ id, gained })),
    ]),
  ];
}

/** Achievements that can be claimed, and the chest of the level that they lead to. */
function freeAchievements(): Claims {
  const targets = TargetData.instance;
  const done = targets.achieveList.filter(({ taskState }) => taskState === CLAIMABLE);
  const tasks = done.map((task): Claims[number] => [`task${task.taskId}`, (gained) => claimAchievement(task, gained)]);
  const id = targets.getNowAchieveBox();
  const open = (gained?: Gained) =>
    MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetAchieveBoxEvent({ id, gained }));
  return targets.isLevelDue ? [...tasks, [`chest${id}`, open]] : tasks;
}

/** The tabs with something to claim, in their order. */
const tabs: [gate: number, free: () => Claims][] = [
  [Functions.dailyTasks, freeTasks],
  [Functions.targets, freeOnline],
  [Functions.achievements, freeAchievements],
];

export const freeTargets = (): Claims =>
  tabs.flatMap(([gate, free], tab) =>
    isOpen(gate) ? free().map(([id, claim]): Claims[number] => [`${tab}.${id}`, claim]) : [],
  );
