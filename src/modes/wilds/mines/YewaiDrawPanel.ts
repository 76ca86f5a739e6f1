/*
 * Shows what a finished mine has brought and claims it when the popup is closed. The mine screen
 * opens it with the mine's table entry, which gives the picture, figure and name; the items come
 * from YewaiData.reward, so that must be filled before show(). Closing sends the claim event, and
 * the answer to it clears both mine and reward.
 */
import { HdAddData } from '../../../activity/periods/HdAddData';
import { getRewards } from '../../../config/formats/rewards';
import { Periods } from '../../../config/periods';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { heading, SCREEN } from '../../../core/ui/style';
import { button, group, image, label } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { strip } from '../../../widgets/blocks';
import { BossRWRender } from '../../../widgets/goods/itemCells';
import { gradeOf, nameGrade } from '../../../widgets/modes/grades';
import type { YewaiVo } from '../tables';
import { YewaiData } from '../YewaiData';
import { YewaiLingquEvent } from '../YewaiEvents';
import { gradeName, showMiner } from './miner';

const YewaiDrawPanelSkin = skin(
  'YewaiDrawPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 528, textId: 1002806 /* 野外采集已完成 */, close: 'closeBtn' },
    image('scene', { x: 156, y: 50, width: 272, height: 140, touchEnabled: false }),
    group('stand', { x: 156, y: 50, width: 272, height: 140, touchEnabled: false, touchChildren: false }),
    image('bonusSign', { x: 156, y: 46, width: 60, height: 60, touchEnabled: false }),
    label('nameLb', { look: 'headingOnPaper', size: 24, y: 200, left: 32, right: 32, align: 'center' }),
    label('note', { look: 'noteOnPaper', y: 234, left: 32, right: 32, align: 'center', textId: 1002807 /* 矿车已… */ }),
    heading('countLb1', { y: 264, textId: 1002805 /* 这一趟的收获 */ }),
    strip('bar', 'list', { x: 20, y: 300, width: 544, height: 122, padding: 14, itemRenderer: () => BossRWRender }),
    button('btn1', { centerX: 0, bottom: 28, width: 240, height: 72, textId: 1002828 /* 收下 */ }),
  ),
);

/** Shows the rewards of a mine that is done. A tap anywhere closes the popup and takes the rewards. */
export class YewaiDrawPanel extends skinned(Dialog, YewaiDrawPanelSkin) {
  static get instance(): YewaiDrawPanel {
    return single(YewaiDrawPanel);
  }

  /**
   * The button has no tap handler of its own here. It closes the popup like the other ways do, and
   * dismiss() does the claiming.
   */
  protected override closeParts = ['btn1'];

  override show({ id }: YewaiVo): void {
    super.show();
    const bonus = HdAddData.instance.getState1(Periods.mines);
    // Without a bonus period for mines, the value is falsy and no sign is named.
    this.bonusSign.source = bonus && `253_json.${bonus.label}`;
    this.scene.source = `217_json.mine${gradeOf(id)}`;
    showMiner(this.stand, id, { x: 112, y: 130, scale: 0.76 });
    nameGrade(this.nameLb, id, gradeName(id));
    this.list.dataProvider = getRewards(YewaiData.instance.reward);
  }

  protected override dismiss(): void {
    // The popup closes without waiting for the answer. Until that arrives the reward is still
    // stored, and the mine screen checks for the open request before it shows this popup again.
    super.dismiss();
    MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiLingquEvent());
  }
}
