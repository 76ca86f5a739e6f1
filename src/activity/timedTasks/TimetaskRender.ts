/*
 * Draws one timed task as a card with its goal, a progress bar, two reward cells, and either a
 * claim button or a link. On refresh it combines the task's row, the goal from TaskTypeDefinition
 * and the player's progress from TimetaskData, then leaves the choice of button to showState. The
 * button dispatches TimetaskLQEvent with the task's id, while the link closes the window and
 * passes the task's guide to visit.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_TIMETASK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { linkButton } from '../../core/ui/SignButton';
import { card, cards } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, image, label, progressBar } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { awardCell, tint } from '../../widgets/goods/itemCells';
import { visit } from '../../widgets/visit';
import { ActivityData } from '../hub/ActivityData';
import { TimetaskData } from './TimetaskData';
import { TimetaskLQEvent } from './TimetaskEvents';
import { TaskTypeDefinition, type TimetaskVo } from './tables';

/** Type of tasks whose value has to go down to the goal. */
const COUNTING_DOWN = 2;
/**
 * The shade over passCell has fixed numbers, 76 by 76 and one pixel inside the cell's corner, so
 * it has to be changed together with this scale.
 */
const CELL_SCALE = 0.86;

const TimetaskRenderSkin = skin(
  'TimetaskRenderSkin',
  { width: 584, height: 140 },
  card('ground'),
  image('quality', { x: 14, y: 10, width: 44, height: 44, touchEnabled: false }),
  label('nameLb', { look: 'onPaper', x: 66, y: 16, width: 180, fit: true }),
  label('intro', { look: 'onPaper', x: 16, y: 58, width: 232, fit: true }),
  progressBar('bar', { x: 14, y: 96, width: 224, height: 30 }),
  awardCell('freeCell', { x: 256, y: 20, scaleX: CELL_SCALE, scaleY: CELL_SCALE }),
  awardCell('passCell', { x: 344, y: 20, scaleX: CELL_SCALE, scaleY: CELL_SCALE }),
  image('shade', { source: 'ui_json.dim', x: 345, y: 21, width: 76, height: 76, touchEnabled: false }),
  image('lock', { source: 'kit_json.lock', x: 394, y: 64, width: 28, height: 34, touchEnabled: false }),
  button('btn', { x: 438, y: 38, width: 134, height: 64, kind: 'claim' }),
  linkButton('goBtn', { x: 438, y: 50, width: 134, look: 'onPaper', textId: 1005902 /* 前往 */ }),
);

/** A timed task with its progress and its two rewards. */
export class TimetaskRender extends skinned(ListRenderer<TimetaskVo>, TimetaskRenderSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The handlers are attached once and read the data at the moment of the tap, so they stay
    // right when this renderer gets another task.
    for (const cell of [this.freeCell, this.passCell]) cell.on(TAP, () => ShowRewardPanel.instance.show(cell.data));
    this.btn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_TIMETASK, new TimetaskLQEvent({ id: this.data.id })));
    this.goBtn.on(TAP, () => {
      // Has to come before hideUI, or a task without a guide would close the window and lead
      // nowhere.
      if (!this.data.guide) return;
      UIManager.instance.hideUI(UI_ID_TIMETASK);
      visit(this.data.guide);
    });
  }

  protected refresh(): void {
    const { id, quality, intro, task_type_id } = this.data;
    const { rewards, jindut, jindutNum, rewardIds, rewardIds1 } = TimetaskData.instance;
    const { value, type } = TaskTypeDefinition.instance.getVo(task_type_id);
    const hadFirst = rewardIds.includes(id);
    const start = jindutNum[id] ?? 0;
    // A task in rewardIds counts as full whatever its progress says. Otherwise the progress is
    // capped at the goal: for a goal of 5, a progress of 7 shows 5/5, and a missing one 0/5.
    const done = hadFirst ? value : Math.min(jindut[id] ?? 0, value);
    this.quality.source = `259_json.259_1${quality}`;
    this.nameLb.text = getLanguage(`100591${quality}`);
    tint(this.nameLb, quality);
    // The text names the value to reach, not the distance. From a start of 40 with a goal of 5, it
    // says 35 when counting down and 45 otherwise.
    this.intro.text = getReplaceString(intro, type === COUNTING_DOWN ? start - value : start + value);
    assign(this.bar, { maximum: value, value: done, text: `${done}/${value}` });
    this.bar.fill = done >= value ? 'green' : 'gold';
    // Takes the first reward alone and puts it in both cells, as the second cell differs just by
    // its lock.
    const [reward] = getRewards(rewards[id]);
    for (const cell of [this.freeCell, this.passCell]) cell.data = reward;
    const recharged = ActivityData.instance.actList[Halls.timedTasks]?.rmb ?? 0;
    // If the activity is not in actList, the recharge counts as 0, and the second cell stays
    // locked for any positive threshold.
    this.shade.visible = this.lock.visible = recharged < tuned(Tuning.taskRecharge);
    this.showState(hadFirst || rewardIds1.includes(id));
  }

  /**
   * Being due wins over having claimed: a task with one reward taken and another due keeps the
   * open card and an enabled button. Claimed and not due gives the finished card and a disabled
   * button. Neither gives the link in place of the button.
   */
  private showState(hadAny: boolean): void {
    const isDue = TimetaskData.instance.isDue(this.data.id);
    this.ground.source = hadAny && !isDue ? cards.done : cards.open;
    this.btn.visible = isDue || hadAny;
    this.btn.enabled = isDue;
    this.btn.text = getLanguage(isDue ? 1005904 /* 领取 */ : 1005917 /* 已领取 */);
    this.goBtn.visible = !this.btn.visible;
  }
}
