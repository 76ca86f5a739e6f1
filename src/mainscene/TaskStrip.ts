/*
 * Shows one task with its progress and reward, and turns a tap into a visit to the task's goal or
 * a claim. Drawing and tapping each look the task up afresh in `TargetData`, so a tap acts on the
 * task that is current at that moment. From one drawing to the next, only `isDone` is remembered.
 * A claim is just dispatched and changes nothing here; the strip is drawn again on `taskUpdate` or
 * by a call of `show`.
 */
import { CLAIMABLE, UNDER_WAY, WEEKLY } from '../activity/targets/rules';
import { LAST_GUIDE } from '../activity/targets/TargetCommands';
import { STAGES_TARGET, TargetData } from '../activity/targets/TargetData';
import { TargetTaskTakeEvent, TargetTaskTakeEvent1 } from '../activity/targets/TargetEvents';
import type { TaskVo } from '../activity/targets/tables';
import { getRewardsString } from '../config/formats/rewards';
import { Guides } from '../config/guides';
import { CORE } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { Lesson } from '../core/lessons';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { lacquer } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { label, richLabel } from '../engine/kit';
import { escapeMarkup } from '../engine/markup';
import { renew } from '../engine/taps';
import { visit } from '../widgets/visit';
import type { MainScenePanel } from './MainScenePanel';
import { GuideData } from './tutorial/GuideData';

export const taskPart = lacquer(
  'taskGroup',
  { x: 4, y: 200, width: 226, height: 80, visible: false },
  richLabel('taskName', { size: 18, x: 12, y: 7, width: 206, height: 24, touchEnabled: false }),
  label('taskReward', {
    look: 'note',
    size: 18,
    x: 12,
    y: 30,
    width: 206,
    height: 42,
    verticalAlign: 'middle',
    touchEnabled: false,
  }),
);

/** The player's next task, and its reward. A tap leads to the task, or claims the reward. */
export class TaskStrip {
  /** Whether the reward can be claimed. */
  isDone = false;

  constructor(private screen: MainScenePanel) {
    screen.watch(TargetData.instance, ['taskUpdate'], () => this.show());
    screen.taskGroup.touchChildren = false;
    screen.taskGroup.on(TAP, () => this.tapped());
  }

  show(): void {
    const { taskGroup, taskName, taskReward } = this.screen;
    const { task } = this;
    taskGroup.visible = !!task;
    // Must be read before the next line overwrites it. Claimable before and not claimable now
    // means that another task, or another state, has taken the strip's place under the player's
    // finger.
    const wasDone = this.isDone;
    this.isDone = task?.taskState === CLAIMABLE;
    UIUtil.showMcFlash(taskGroup, this.isDone ? 'task_effect' : '', { name: 'task_effect', x: 113, y: 40 });
    if (!task) return;
    // Quick taps at a reward must not lead away to the next task.
    if (wasDone && !this.isDone) renew(taskGroup);
    // A task with `judge` 3 and `value` 5 reads "(3/5)" after its name.
    const state = this.isDone ? getLanguage(1001017 /* 领取 */) : `${task.judge}/${task.value}`;
    taskName.markup = `${escapeMarkup(task.name)}<font color="#72df37">(${state})</font>`;
    taskReward.text = getRewardsString(task.reward);
  }

  /** The task of the campaign or, after its end, one of today's tasks. */
  private get task(): TaskVo | undefined {
    // The campaign's task wins until its id is `LAST_GUIDE`. The fallback may be undefined, which
    // hides the strip.
    const targets = TargetData.instance;
    return targets.guideTask && targets.guideTask.taskId !== LAST_GUIDE ? targets.guideTask : targets.getCurTask1();
  }

  private tapped(): void {
    const { task } = this;
    if (!task) return;
    // The tutorial's light leads on from here, whatever the task asks for.
    const isTaught = GuideData.instance.isTrue;
    // `isTaught` is read before these calls, so a lesson that they move on can't change whether
    // this tap leads away.
    tellFeatures('guideStep', Guides.firstTask, 1);
    tellFeatures('guideStep', Guides.lineUp, 4);
    tellFeatures('guideStep', Guides.levels, 5);
    tellFeatures('guideStep', Guides.levelsAgain, 1, Lesson.ends);
    if (task.taskState === UNDER_WAY && task.target !== STAGES_TARGET && !isTaught) visit(task.guide);
    if (task.taskState !== CLAIMABLE) return;
    const { taskId: id, taskType: typee, type } = task;
    // Weekly tasks are claimed by id alone, while the others also send their task type.
    const claim = type === WEEKLY ? new TargetTaskTakeEvent1({ id }) : new TargetTaskTakeEvent({ id, typee });
    MvcEventDispatcher.dispatch(CORE, claim);
  }
}
