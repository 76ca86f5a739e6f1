/*
 * Draws cards for goods with the price, as an icon and an amount, above a button that carries a
 * word. `showCost` fills in the price and reports whether the player can afford it. `OpenCard`
 * reuses all this, but ties the visibility of the price to `isOpen`.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { ShopGoods } from '../../shop/ShopData';
import { GOODS_CARD, GoodsCard, goodsCard } from './GoodsCard';
import { type ItemRecord, iconOf } from './itemCells';
import { affords } from './owned';

export const BUY_CARD = { ...GOODS_CARD, height: 216 };

const BuyCardSkin = skin(
  'BuyCardSkin',
  BUY_CARD,
  goodsCard,
  image('qian', { x: 26, y: 135, width: 30, height: 30, touchEnabled: false }),
  label('cost', { look: 'onPaper', size: 20, x: 60, y: 137, width: 68, fit: true }),
);

/** Goods whose price stands above a button with words. */
export class BuyCard extends skinned(GoodsCard<ShopGoods>, BuyCardSkin) {
  protected override words = { buy: 1005309 /* 购买 */, sold: 1005319 /* 已售罄 */ };

  protected override childrenCreated(): void {
    // The icon ends at 135 + 30 = 165, so the button fits below it: from 168 to 208, within the
    // card's height of 216.
    this.btn.y = this.gate.y = 168;
    this.btn.height = 40;
  }

  protected override showCost(price: ItemRecord): boolean {
    const isEnough = affords(price);
    this.qian.source = iconOf(price);
    this.cost.text = AutoUtil.getNumberStr(price.num);
    // Brown if the player has enough, red if not.
    this.cost.color = isEnough ? '#4a2412' : '#b3261a';
    this.btn.text = getLanguage(this.words.buy);
    return isEnough;
  }
}

/** Goods that show their price only to players who can buy them. */
export class OpenCard extends BuyCard {
  override updateCount(): void {
    super.updateCount();
    // Set after the base update, so this has the last word on the visibility.
    this.qian.visible = this.cost.visible = this.isOpen;
  }
  protected override gateText(vip: number): string {
    return getLanguage(1005312 /* 贵族{0}可购买 */, vip);
  }
}
