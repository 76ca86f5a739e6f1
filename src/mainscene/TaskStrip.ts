import { CLAIMABLE, UNDER_WAY, WEEKLY } from '../activity/targets/rules';
import { LAST_GUIDE } from '../activity/targets/TargetCommands';
import { STAGES_TARGET, TargetData } from '../activity/targets/TargetData';
import { TargetTaskTakeEvent, TargetTaskTakeEvent1 } from '../activity/targets/TargetEvents';
import { TaskDefinition, type TaskVo } from '../activity/targets/tables';
import type { EveryDayVo } from '../activity/welfare/tables';
import { WelfareData } from '../activity/welfare/WelfareData';
import { getRewards } from '../config/formats/rewards';
import { Guides } from '../config/guides';
import { CORE, UI_ID_WELFARE } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { lacquer } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { UIUtil } from '../core/util/UIUtil';
import { SEEING_TIME, TAP } from '../engine/component';
import { image, label, richLabel } from '../engine/kit';
import { escapeMarkup } from '../engine/markup';
import { visit } from '../widgets/visit';
import type { MainScenePanel } from './MainScenePanel';
import { GuideData } from './tutorial/GuideData';

export const taskPart = lacquer(
  'taskGroup',
  { x: 4, y: 212, width: 226, height: 62, visible: false },
  richLabel('taskName', {
    size: 20,
    x: 14,
    y: 6,
    width: 144,
    height: 50,
    verticalAlign: 'middle',
    touchEnabled: false,
  }),
  image('rewardPic', { x: 166, y: 4, width: 40, height: 40, touchEnabled: false }),
  label('taskReward', { look: 'count', size: 20, x: 150, y: 34, width: 66, align: 'right', touchEnabled: false }),
);

/** Milliseconds between the rewards that one tap claims. */
const CLAIM_PAUSE = 300;

/** The player's next task, and its reward. A tap leads to the task, or claims the reward. */
export class TaskStrip {
  /** Whether the reward can be claimed. */
  isDone = false;
  /** The task whose reward was claimed last. */
  private claimed = 0;

  /** `fight` does the same as the boss's button. */
  constructor(
    private screen: MainScenePanel,
    private fight: () => void,
  ) {
    screen.watch(TargetData.instance, ['taskUpdate'], () => this.show());
    screen.watch(WelfareData.instance, ['qianDaoupdate'], () => this.show());
    screen.taskGroup.touchChildren = false;
    screen.taskGroup.on(TAP, () => this.tapped());
  }

  show(): void {
    const { taskGroup, taskName } = this.screen;
    const { task, gift } = this;
    taskGroup.visible = !!(task ?? gift);
    if (!task) {
      if (gift) {
        taskName.markup = getLanguage(1010904 /* 今天做完了 明天… */);
        this.showReward(gift.reward);
      }
      this.isDone = false;
      UIUtil.showMcFlash(taskGroup, '', { name: 'task_effect' });
      return;
    }
    const wasDone = this.isDone;
    this.isDone = task.taskState === CLAIMABLE;
    // Quick taps at a reward must not lead away to the next task.
    if (wasDone && !this.isDone) taskGroup.holdTaps(SEEING_TIME);
    UIUtil.showMcFlash(taskGroup, this.isDone ? 'task_effect' : '', { name: 'task_effect', x: 113, y: 31 });
    const state = this.isDone ? claimOf(task) : progressOf(task);
    taskName.markup = `${escapeMarkup(task.name)}\n<font color="#72df37">(${state})</font>`;
    this.showReward(this.isDone ? allOf(task) : task.reward);
    // One tap also takes the rewards of the next tasks that are done already.
    if (!this.isDone) this.claimed = 0;
    else if (this.claimed && this.claimed !== task.taskId) this.screen.after(CLAIM_PAUSE, () => this.claimNext(), this);
  }

  private showReward(all: string): void {
    const { taskReward, rewardPic } = this.screen;
    const [reward] = getRewards(all);
    rewardPic.source = reward && `${reward.pic}_png`;
    taskReward.text = reward ? AutoUtil.getNumberStr(reward.num) : '';
  }

  /** The task of the campaign or, after its end, one of today's tasks. */
  private get task(): TaskVo | undefined {
    const targets = TargetData.instance;
    return targets.guideTask && targets.guideTask.taskId !== LAST_GUIDE ? targets.guideTask : targets.getCurTask1();
  }

  /** Tomorrow's gift, for players who have done all tasks. */
  private get gift(): EveryDayVo | undefined {
    return !this.task && WelfareData.instance.hasSigned ? WelfareData.instance.giftIn(1) : undefined;
  }

  private tapped(): void {
    const { task } = this;
    if (this.gift) visit(`1,${UI_ID_WELFARE},1`);
    if (!task) return;
    // The tutorial's light leads on from here, whatever the task asks for.
    const isTaught = GuideData.instance.isTrue;
    tellFeatures('guideStep', Guides.firstTask, 1);
    tellFeatures('guideStep', Guides.levels, 5);
    if (task.taskState === UNDER_WAY && !isTaught) {
      if (task.target === STAGES_TARGET) this.fight();
      else visit(task.guide);
    }
    if (task.taskState === CLAIMABLE) this.claim(task);
  }

  /** Claims the next reward, unless the player has already done so. */
  private claimNext(): void {
    const { task } = this;
    if (task?.taskState === CLAIMABLE && task.taskId !== this.claimed) this.claim(task);
  }

  private claim({ taskId: id, taskType: typee, type }: TaskVo): void {
    this.claimed = id;
    const claim = type === WEEKLY ? new TargetTaskTakeEvent1({ id }) : new TargetTaskTakeEvent({ id, typee });
    MvcEventDispatcher.dispatch(CORE, claim);
  }
}

/** All rewards of a tap, including those of tasks that are claimed together with this one. */
function allOf({ reward, next, along }: TaskVo): string {
  const behind = along ? TaskDefinition.instance.list3[next] : undefined;
  return behind ? `${reward};${allOf({ ...behind, along: along - 1 })}` : reward;
}

/** The button says how many rewards it claims. */
const claimOf = ({ along }: TaskVo): string =>
  along ? getLanguage(1017700 /* 领取{0}项 */, along + 1) : getLanguage(1001017 /* 领取 */);

/** Tasks of the campaign name a place, so the number of stages up to it stands beside them. */
const progressOf = ({ target, judge, value }: TaskVo): string =>
  target === STAGES_TARGET ? getLanguage(1013840 /* 还差{0}关 */, value - judge) : `${judge}/${value}`;
