import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { Main } from '../../core/startup/Main';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition } from '../../shop/tables';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { order } from '../../widgets/events/PackRow';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { moneyPrice } from '../../widgets/goods/price';
import { TargetData } from './TargetData';

const TargetDailyTipSkin = skin(
  'TargetDailyTipSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 700, textId: 1002538 /* 进阶通行 */ },
    image('bg', { source: '206bg5_png', x: 10, y: 10, width: 596, height: 390, touchEnabled: false }),
    // “宝箱之路，再添一排宝箱”
    label('text', { look: 'headingOnPaper', x: 24, y: 420, width: 568, align: 'center', fit: true, textId: 1002540 }),
    strip('bar', 'list', { x: 20, y: 480, width: 576, height: 100, gap: 16, itemRenderer: () => BossRWRender }),
    button('btn', { centerX: 0, y: 606, width: 280, height: 76, kind: 'pay' }),
  ),
);

/** Offers the pass, which opens the second row of chests. */
export class TargetDailyTip extends skinned(Dialog, TargetDailyTipSkin) {
  static get instance(): TargetDailyTip {
    return single(TargetDailyTip);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    const [pass] = ShopDefinition.instance.getShopBuyType(Halls.chestRoad);
    moneyPrice(this.btn, pass.rmb);
    this.btn.on(TAP, () => {
      this.hide();
      order(pass);
    });
    this.list.on(TAP, showTappedItem);
  }

  override show(): void {
    if (!Main.showGold || Main.is_sh) return;
    super.show();
    // The rewards of the whole second row.
    const all = TargetData.instance.chests.map(({ paid }) => paid?.reward).join(';');
    this.list.dataProvider = getRewards(all);
  }
}
