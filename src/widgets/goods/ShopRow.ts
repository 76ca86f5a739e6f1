/*
 * Shows one article of a shop as a wide row. A refresh fills in what belongs to the article itself
 * and ends with updateCount, which sets what depends on purchases and on the player's rank. So
 * updateCount can run alone after a purchase, once the row has its data.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { button, image, label } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { isGone, timesBought } from '../events/SaleRow';
import { goodsCell, iconOf, tint } from './itemCells';
import { limitAfter, priceOf } from './price';
import { tag } from './Tag';

export const SHOP_ROW = { width: 584, height: 116 };
/** The parts of a row, for skins that add more. */
export const shopRow = bundle(
  card('ground'),
  goodsCell('cell', { x: 14, y: 13 }),
  tag('offer', { x: 4, y: 4, width: 56 }),
  label('nameLb', { look: 'onPaper', x: 118, y: 20, width: 290, fit: true }),
  label('limitLb', { look: 'noteOnPaper', x: 118, y: 56, width: 290, fit: true }),
  label('late', { look: 'warningOnPaper', size: 20, x: 418, y: 44, width: 156, align: 'center', fit: true }),
  image('qian', { x: 444, y: 14, width: 36, height: 36, touchEnabled: false }),
  label('cost', { look: 'onPaper', x: 484, y: 17, width: 88, fit: true }),
  button('btn', { x: 424, y: 54, width: 144, height: 50, kind: 'price' }),
);
const ShopRowSkin = skin('ShopRowSkin', SHOP_ROW, shopRow);

/** Goods of a shop that has its own currency. */
export class ShopRow extends skinned(ListRenderer<ShopGoods>, ShopRowSkin) {
  /** Texts on the button, on that of sold goods, and before the numbers of limits for a day and for ever. */
  // “购买” “已售罄” “今日已购：” “累计已购：”
  protected words = { buy: 1000168, sold: 1000169, daily: 1000170, ever: 1000171 };

  protected refresh(): void {
    // Only the first reward is shown, even if the goods contain several.
    const [item] = getRewards(this.data.reward);
    this.cell.data = item;
    this.offer.text = this.data.intro;
    this.nameLb.text = item.name;
    tint(this.nameLb, item.quality);
    // Without a price, both the text and the icon beside it are set to undefined.
    const price = priceOf(this.data);
    this.cost.text = price && AutoUtil.getNumberStr(price.num);
    this.qian.source = price && iconOf(price);
    this.updateCount();
  }

  /** Shows again how many were bought. */
  updateCount(): void {
    const { words, data } = this;
    const { vip } = data;
    // An equal rank is enough: goods with vip 3 are late for a player with 2, but not for one with
    // 3.
    const isLate = vip > RoleData.instance.vip;
    const isSold = isGone(data);
    this.ground.source = isSold ? cards.done : cards.open;
    // The order of the two words matters: the one for a day comes first, then the one for ever.
    this.limitLb.text = limitAfter(data, timesBought(data), [words.daily, words.ever]);
    this.late.text = isLate ? getLanguage(1002713 /* 需贵族 */) + vip : '';
    // The late text and the button share the centre at x 496, so only one of them may show. Goods
    // that are both late and sold get the sold ground, but no button.
    this.btn.visible = this.cost.visible = this.qian.visible = !isLate;
    this.btn.enabled = !isSold;
    this.btn.text = getLanguage(isSold ? words.sold : words.buy);
  }
}
