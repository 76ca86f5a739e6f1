/*
 * Offers a purchase in a small dialog with a single price button. The price comes from the first
 * shop entry of the peak hall and is read again for each opening and each tap. A tap closes the
 * dialog, then either sends the purchase request or reports that the player has too little.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import { UI_ID_FRISTZHD } from '../../core/constants';
import type { IItemDisplay } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition } from '../../shop/tables';
import { ownedOf } from '../../widgets/goods/owned';
import { showPrice } from '../../widgets/goods/price';
import { FristZhdJfEvent2 } from './FristZhdEvents';

const FristZhdTipSkin = skin(
  'FristZhdTipSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 400, textId: 1007930 /* 解锁金奖 */, close: 'btn' },
    image({ source: 'ui_json.ui_box3', centerX: 0, y: 56, width: 104, height: 104 }),
    label('lb', { look: 'onPaper', left: 40, right: 40, y: 176, align: 'center', textId: 1007928 /* 解锁金奖后，… */ }),
    button('buyBtn', { centerX: 0, bottom: 32, width: 240, height: 72, kind: 'price' }),
  ),
);

/** Offers the second row of the track. */
export class FristZhdTip extends skinned(Dialog, FristZhdTipSkin) {
  static get instance(): FristZhdTip {
    return single(FristZhdTip);
  }

  protected override lift = 60;

  private get price(): IItemDisplay | undefined {
    // Without a shop entry the price may be undefined, which both users of this getter check for.
    return getRewards(ShopDefinition.instance.getShopBuyType(Halls.peak)[0]?.price)[0];
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.buyBtn.on(TAP, () => {
      const { price } = this;
      this.hide();
      // Only goods can be compared with what the player owns. Anything else ends here without a
      // message.
      if (!(price instanceof GoodsVo)) return;
      // Owning exactly the price is enough: for a price of 3000, the message appears at 2999 and
      // the request goes out at 3000.
      if (ownedOf(price) < price.num) ErrorCode.addCode(Codes.short);
      else MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdJfEvent2());
    });
  }

  override show(): void {
    // The check stands before super.show, so under these settings the dialog doesn't open at all,
    // whoever calls it.
    if (!Main.showGold || Main.is_sh) return;
    super.show();
    if (this.price) showPrice(this.buyBtn, this.price);
  }
}
