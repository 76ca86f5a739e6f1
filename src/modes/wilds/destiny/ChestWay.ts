/*
 * Shows how far this week's moves have come towards four chests, and lets the player open them.
 * `refresh` reads the moves and the opened chests from `YewaiData` and draws bar, numbers and
 * highlights. A tap asks `isBoxDue` again and then either sends `DestinyDrawEvent` or shows a
 * preview. The class has no listener on the data, so its owner must call `refresh` after a change.
 */
import { TaskBoxDefinition } from '../../../activity/targets/tables';
import { Chests } from '../../../config/chests';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { getLanguage } from '../../../core/text/LanguageManager';
import { UIUtil } from '../../../core/util/UIUtil';
import { assign } from '../../../engine/assign';
import { TAP } from '../../../engine/component';
import { button, label, progressBar } from '../../../engine/kit';
import { each, part, skin, skinned, View } from '../../../engine/skin';
import { setGrey } from '../../../engine/tone';
import { ShowRwPanel } from '../../../widgets/dialogs/ShowRwPanel';
import { YewaiData } from '../YewaiData';
import { DestinyDrawEvent } from '../YewaiEvents';

const CHEST_COUNT = 4;
const CHEST_DISTANCE = 111.5;
const PREVIEW = 1002517 /* 奖励预览 */;

const ChestWaySkin = skin(
  'ChestWaySkin',
  { width: 470, height: 84, touchThrough: true },
  progressBar('bar', { y: 48, width: CHEST_COUNT * CHEST_DISTANCE, height: 24 }),
  each('box', CHEST_COUNT, (k) =>
    button('box', {
      kind: 'plain',
      up: `217_json.box${k + 1}`,
      x: (k + 1) * CHEST_DISTANCE - 48,
      y: 0,
      width: 56,
      height: 56,
    }),
  ),
  each('boxlb', CHEST_COUNT, (k) =>
    label('boxlb', { look: 'count', size: 18, x: (k + 1) * CHEST_DISTANCE - 50, y: 54, width: 60, align: 'center' }),
  ),
);

/**
 * Four chests for the moves of this week. A tap opens a chest, or shows what is in it if the player hasn't moved
 * enough.
 */
class ChestWay extends skinned(View, ChestWaySkin) {
  protected override childrenCreated(): void {
    for (let level = 1; level <= CHEST_COUNT; level++) this[`box${level - 1}`].on(TAP, () => this.open(level));
  }

  /**
   * Places the rows by their order, while a tap on `box0` stands for level 1. The rows must
   * therefore be sorted by level, with rising `value`, and there may be at most four.
   */
  refresh(): void {
    const { destinyTimes, takedBox } = YewaiData.instance;
    const boxes = TaskBoxDefinition.instance.getVosByType(Chests.destiny);
    for (const [k, { level, value }] of boxes.entries()) {
      const box = this[`box${k}`];
      this[`boxlb${k}`].text = value;
      setGrey(box, takedBox.includes(level));
      const isDue = YewaiData.instance.isBoxDue(level);
      UIUtil.showMcFlash(box, isDue ? 'lqtx' : '', { x: 28, y: 28, scale: 0.6, name: 'due' });
    }
    // The chests are at equal distances on the bar, although the numbers of moves between them differ.
    const next = boxes.findIndex(({ value }) => destinyTimes < value);
    // Each stretch between two chests counts as 1 on the bar. If the chests need 10, 20, 40 and 80
    // moves, 30 moves give `next` 2 and `last` 20, so 2 + 10 / 20 = 2.5 of 4. Before the first
    // chest `last` is 0. Once all are reached, `next` is -1 and the bar is full.
    const last = boxes[next - 1]?.value ?? 0;
    const value = next < 0 ? CHEST_COUNT : next + (destinyTimes - last) / (boxes[next].value - last);
    assign(this.bar, { maximum: CHEST_COUNT, value });
  }

  /**
   * A chest that was already opened isn't due either, so a tap on it shows the preview too.
   */
  private open(level: number): void {
    if (YewaiData.instance.isBoxDue(level)) {
      MvcEventDispatcher.dispatch(UI_ID_YEWAI, new DestinyDrawEvent({ id: level }));
      return;
    }
    const { reward } = TaskBoxDefinition.instance.getVo(level, Chests.destiny);
    ShowRwPanel.instance.show(reward, { title: getLanguage(PREVIEW), isPreview: true });
  }
}
export const chestWay = part(ChestWay);
