import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { card, cards, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { bundle, skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, rewardCell, small } from '../../widgets/goods/itemCells';
import { CLAIMABLE, CLAIMED, UNDER_WAY } from './rules';
import type { TaskVo } from './tables';

const [CLAIM, GO, HAD] = [1000166 /* 领取 */, 1000167 /* 前往 */, 1007020 /* 已领取 */];
const REWARD = 1002529 /* 奖励 */;
/** Size of a reward cell. */
const CELL = 94;

/** The parts that all rows have. They begin at `x`, and `size` is the scale of the rewards. */
const taskRow = (x: number, size: number, height: number) =>
  bundle(
    label('nameLb', { look: 'onPaper', x, y: 12, width: 432 - x, fit: true }),
    label('rewardLb', { look: 'noteOnPaper', x, y: 30 + (size * CELL) / 2 }),
    scrollList('giftBar', 'gifts', {
      x: x + 50,
      y: 44,
      width: 376 - x,
      height: size * CELL,
      itemRenderer: small(BossRWRender, size),
      layout: row({ hgap: 8 }),
    }),
    button('btn', { x: 436, y: height / 2 - 30, width: 136, height: 60 }),
  );
const ROW = { width: 584, height: 120 };
const usual = bundle(card('ground'), taskRow(106, 0.72, ROW.height));
const TaskRowSkin = skin('TaskRowSkin', ROW, usual);

/** A task: its goal and progress, its reward, and the way to do it. */
abstract class TaskRow extends cellWith(TaskRowSkin)<TaskVo> {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.rewardLb.text = getLanguage(REWARD);
    this.gifts.on(TAP, showTappedItem);
    this.btn.on(TAP, () => this.press(this.data.taskState === CLAIMABLE));
  }

  /** Called when the button was tapped: to claim the task, or to go where players do it. */
  protected abstract press(isDone: boolean): void;

  protected refresh(): void {
    const { data: task } = this;
    const { taskState, intro, value, reward } = task;
    if (taskState > UNDER_WAY || task.judge > value) task.judge = value;
    this.nameLb.text = `${intro}（${task.judge}/${value}）`;
    this.gifts.dataProvider = getRewards(reward);
    this.btn.enabled = taskState !== CLAIMED;
    this.ground.source = this.btn.enabled ? cards.open : cards.done;
    this.btn.kind = taskState === UNDER_WAY ? 'second' : 'claim';
    this.btn.text = getLanguage(taskState === UNDER_WAY ? GO : taskState === CLAIMABLE ? CLAIM : HAD);
  }
}

/** A task's row, with the points that it brings for the day's chests. */
export abstract class PointsRow extends skinned(
  TaskRow,
  skin('PointsRowSkin', ROW, usual, rewardCell('points', { x: 14, y: 20, scaleX: 0.88, scaleY: 0.88 })),
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.points.on(TAP, showTappedItem);
  }

  protected override refresh(): void {
    super.refresh();
    [this.points.data] = getRewards(this.data.active);
  }
}

const PICTURED_SIZE = { width: 584, height: 144 };

/** A task's row with a picture. Most pictures are narrower than their field, and stand in its middle. */
export abstract class PicturedRow extends skinned(
  TaskRow,
  skin(
    'PicturedRowSkin',
    PICTURED_SIZE,
    card('ground'),
    group(
      'line',
      { ...PICTURED_SIZE, centerY: -2 },
      taskRow(142, 0.94, PICTURED_SIZE.height),
      image('pic', { x: 14, y: 16, width: 112, height: 112, touchEnabled: false }),
    ),
  ),
) {
  protected override refresh(): void {
    super.refresh();
    this.pic.source = this.data.pic;
  }
}
