/*
 * Shows the garden feast: its level, the progress to the next one, the gift and the time left. All
 * values come from YaoyuanData and the feast's table when refresh runs, and the owner has to call
 * that after a change. A tap on the gift claims it if it is due, and otherwise only shows what is
 * in it.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { getRewards } from '../../config/formats/rewards';
import { Periods } from '../../config/periods';
import { UI_ID_YAOYUAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { lacquer } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { label, progressBar } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { rewardCell } from '../../widgets/goods/itemCells';
import { HdAddTimeRender } from '../../widgets/HdAddTimeRender';
import { HdYaoyAddDefinition, type HdYaoyAddVo } from './tables';
import { YaoyuanData } from './YaoyuanData';
import { YaoyuanHdAddEvent } from './YaoyuanEvents';

const LAST_LEVEL = 'Max';

const FeastGroupSkin = skin(
  'FeastGroupSkin',
  { width: 360, height: 116, touchThrough: true },
  lacquer(
    { x: 0, y: 16, width: 244, height: 84 },
    label('title1', { look: 'note', x: 16, y: 10, width: 80, fit: true, textId: 1006802 /* 丰收宴 */ }),
    label('level', { look: 'gain', size: 20, x: 98, y: 10, width: 60, fit: true }),
    progressBar('progress', { x: 14, y: 42, width: 144, height: 28 }),
    rewardCell('gift', { x: 168, y: 8, scaleX: 0.74, scaleY: 0.74 }),
  ),
  part(HdAddTimeRender)('renrder', { x: 250, y: 0 }),
);

/** The feast in the garden. While it lasts, each harvested herb counts for its next gift. */
export class FeastGroup extends skinned(View, FeastGroupSkin) {
  protected override childrenCreated(): void {
    this.gift.on(TAP, () => {
      // Asks again at the moment of the tap, so the choice doesn't depend on when the group was
      // last drawn.
      if (YaoyuanData.instance.getBol()) MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, new YaoyuanHdAddEvent());
      else ShowRewardPanel.instance.show(this.gift.data);
    });
  }

  refresh(): void {
    this.renrder.show(Periods.garden);
    // After the feast, its gifts stay in sight.
    this.visible ||= HdAddData.instance.getState(Periods.garden);
    if (!this.visible) return;
    const garden = YaoyuanData.instance;
    const level = HdYaoyAddDefinition.instance.getVo(garden.hdAddLv);
    const isLast = level.level_max === 1;
    const due = garden.getBol();
    // A gift that is due comes first, then that of the next level, and at the last level its own.
    // At level 3 with nothing due, the gift of level 4 is shown. The last level has no row after
    // it, so adding 1 there would find nothing.
    const shown: HdYaoyAddVo = due || !isLast ? HdYaoyAddDefinition.instance.getVo(due || garden.hdAddLv + 1) : level;
    this.level.text = `Lv.${level.level}：`;
    // The last level has nothing left to fill, so 1 of 1 draws a full bar. Before that, 30 points
    // of 50 read 30/50.
    assign(this.progress, {
      maximum: isLast ? 1 : level.exp,
      value: isLast ? 1 : garden.hdAddExp,
      text: isLast ? LAST_LEVEL : `${garden.hdAddExp}/${level.exp}`,
    });
    // The cell has room for one item, so only the first reward is used.
    [this.gift.data] = getRewards(shown.reward) as (typeof this.gift.data)[];
    UIUtil.showMcFlash(this.gift, due ? 'lqtx' : '', { x: 49, y: 49, name: 'due' });
  }
}
export const feastGroup = part(FeastGroup);
