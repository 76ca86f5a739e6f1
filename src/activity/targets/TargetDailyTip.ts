/*
 * Offers the pass in a dialog with its price on the button, and places the order on a tap. The
 * daily panel opens it through the one shared instance while the player has no pass.
 */
import { Halls } from '../../config/halls';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition } from '../../shop/tables';
import { VipData } from '../../shop/vip/VipData';
import { order } from '../../widgets/events/PackRow';
import { moneyPrice } from '../../widgets/goods/price';

const TargetDailyTipSkin = skin(
  'TargetDailyTipSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 582, textId: 1002538 /* 进阶通行 */ },
    image('bg', { source: '206bg5_png', x: 10, y: 10, width: 596, height: 390, touchEnabled: false }),
    // “宝箱之路，再添一排宝箱”
    label('text', { look: 'headingOnPaper', x: 24, y: 420, width: 568, align: 'center', fit: true, textId: 1002540 }),
    button('btn', { centerX: 0, y: 488, width: 280, height: 76, kind: 'pay' }),
  ),
);

/** Offers the pass, which opens the second row of chests. */
export class TargetDailyTip extends skinned(Dialog, TargetDailyTipSkin) {
  static get instance(): TargetDailyTip {
    return single(TargetDailyTip);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Takes the first shop entry for the road as the pass. This runs when the parts are made, so
    // price and order use the same entry from then on.
    const [pass] = ShopDefinition.instance.getShopBuyType(Halls.chestRoad);
    moneyPrice(this.btn, pass.rmb, getLanguage(1005318 /* {0}开通 */, pass.rmb + VipData.getMoney));
    this.btn.on(TAP, () => {
      // Closes the dialog before the order starts, so it doesn't stay open behind what follows.
      this.hide();
      order(pass);
    });
  }

  override show(): void {
    // Callers needn't check these switches: unless `showGold` is on and `is_sh` is off, the call
    // does nothing.
    if (Main.showGold && !Main.is_sh) super.show();
  }
}
