import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards } from '../../core/ui/style';
import { button, image, label } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { isGone, limitOf } from '../events/SaleRow';
import { rewardCell, tint } from './itemCells';
import { priceOf, showPrice } from './price';
import { tag } from './Tag';

export const SHOP_ROW = { width: 584, height: 116 };
/** The parts of a row, for skins that add more. */
export const shopRow = bundle(
  card('ground'),
  rewardCell('cell', { x: 14, y: 13 }),
  tag('offer', { x: 4, y: 4, width: 56 }),
  label('nameLb', { look: 'onPaper', x: 118, y: 20, width: 290, fit: true }),
  label('limitLb', { look: 'noteOnPaper', x: 118, y: 56, width: 290, fit: true }),
  label('late', { look: 'warningOnPaper', size: 20, x: 418, y: 44, width: 156, align: 'center', fit: true }),
  button('btn', { x: 424, centerY: 0, width: 144, kind: 'price' }),
  image('sold', { source: 'kit_json.soldOut', x: 448, centerY: 0, touchEnabled: false }),
);
const ShopRowSkin = skin('ShopRowSkin', SHOP_ROW, shopRow);

/** Goods of a shop that has its own currency. Subclasses can add reasons why goods are closed. */
export class ShopRow extends skinned(ListRenderer<ShopGoods>, ShopRowSkin) {
  protected refresh(): void {
    const [item] = getRewards(this.data.reward);
    this.cell.data = item;
    this.offer.text = this.data.intro;
    this.nameLb.text = item.name;
    tint(this.nameLb, item.quality);
    this.updateCount();
  }

  /** The text that tells why the player can't buy the goods yet. Too little money isn't a reason here. */
  protected closed(): string {
    const { vip } = this.data;
    return vip > RoleData.instance.vip ? getLanguage(1002923 /* 贵族{0}可兑换 */, vip) : '';
  }

  /** Shows again how many were bought, and whether the player can pay. */
  updateCount(): void {
    const late = this.closed();
    const isSold = isGone(this.data);
    const cost = priceOf(this.data);
    this.ground.source = isSold ? cards.done : cards.open;
    this.limitLb.text = limitOf(this.data);
    this.late.text = late;
    this.sold.visible = !late && isSold;
    this.btn.visible = !late && !isSold;
    if (cost) showPrice(this.btn, cost);
  }
}
