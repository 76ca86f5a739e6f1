/*
 * Fits the general goods card to shop goods. It adds a mark on the corner, and its overrides
 * decide when the pedlar's goods are gone and how limits and required VIP levels are worded.
 */
import { Shops } from '../config/shops';
import { getLanguage } from '../core/text/LanguageManager';
import { skin, skinned } from '../engine/skin';
import { GOODS_CARD, GoodsCard, goodsCard } from '../widgets/goods/GoodsCard';
import { limitAfter } from '../widgets/goods/price';
import { tag } from '../widgets/goods/Tag';
import type { ShopGoods } from './ShopData';

const ShopRenderSkin = skin('ShopRenderSkin', GOODS_CARD, goodsCard, tag('mark', { x: 82, y: 36 }));

/** Texts on the corner of recommended and of rare goods. */
const marks: Record<string, number> = { tuijian: 1004105 /* 推荐 */, xiyou: 1011426 /* 稀有 */ };

export class ShopRender extends skinned(GoodsCard<ShopGoods>, ShopRenderSkin) {
  protected override refresh(): void {
    super.refresh();
    // Goods without a known mark set the text as well, so a card that gets new data doesn't keep
    // the former mark.
    this.mark.text = marks[this.data.pic] && getLanguage(marks[this.data.pic]);
  }

  protected override get isGone(): boolean {
    // For the pedlar, a count of 0 means sold out, as `roll` and `count` in ShopData set it.
    return this.data.shop_id === Shops.pedlar ? this.data.limitDailyReset === 0 : super.isGone;
  }
  protected override limitText(bought: number): string {
    return limitAfter(this.data, bought, [1002705 /* 今日限购 */, 1002706 /* 永久限购 */]);
  }
  protected override gateText(vip: number): string {
    return getLanguage(1002713 /* 需贵族 */) + vip;
  }
}
