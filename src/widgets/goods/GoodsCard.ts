import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { card, cards, share } from '../../core/ui/style';
import { button, group, image, label } from '../../engine/kit';
import { bundle, skin } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import type { ShopVo } from '../../shop/tables';
import { type ItemRecord, rewardCell } from './itemCells';
import { dropPrice, limitText, priceOf, showPrice } from './price';

const hidden = { visible: false, touchEnabled: false };
const line = { x: 4, width: 126, align: 'center', fit: true } as const;
const CELL_SCALE = 0.87;
/** Pixels by which the picture moves down if there is no limit below it. They are scaled with the cell. */
const PICTURE_SHIFT = 14;
/** Pixels of the name's width that a flag takes. */
const FLAG_WIDTH = 52;

/**
 * Name, picture, limit and price of goods, always in this order. A tap anywhere on the card buys. Higher skins add
 * parts below.
 */
export const goodsCard = bundle(
  card('ground', { bottom: 0 }),
  label('nameLb', { look: 'noteOnPaper', size: 18, color: '#4a2412', ...line, y: 7 }),
  rewardCell('cell', { x: 28, y: 32, scaleX: CELL_SCALE, scaleY: CELL_SCALE }),
  label('limitLb', { look: 'noteOnPaper', size: 18, ...line, y: 113 }),
  label('gate', { look: 'warningOnPaper', size: 20, ...line, y: 144 }),
  button('btn', { kind: 'price', x: 8, y: 137, width: 118 }),
  image('sold', { source: 'kit_json.soldOut', x: 23, y: 133, width: 88, height: 53, ...hidden }),
  group(
    'flag',
    { x: 77, y: 0, ...hidden },
    image({ source: 'kit_json.flag', width: 58, height: 32 }),
    label('flagLb', { look: 'count', size: 17, x: 9, y: 4, width: 43, align: 'center', fit: true }),
  ),
);
export const GOODS_CARD = { width: share(4).width, height: 186 };

const GoodsCardSkin = skin('GoodsCardSkin', GOODS_CARD, goodsCard);

/**
 * Goods of a shop, four side by side: `scrollList('bar', 'list', { …, itemRenderer: () => GoodsCard, layout: grid(4)
 * })`. `updateCount` shows again how many are left. Subclasses change what differs.
 */
export class GoodsCard<G extends ShopVo = ShopVo> extends cellWith(GoodsCardSkin)<G> {
  isSoldOut = false;
  /** Ids of the texts on the button: beside the price, and on the pale one of sold out goods. Those can have a seal. */
  protected words: { buy?: number; sold?: number } = {};
  protected nameRoom: number = line.width;
  /** Whether the player can pay the price. */
  isEnough = false;

  /** The sold thing, which is the first of the rewards. */
  get item(): ItemRecord {
    return getRewards(this.data.reward)[0];
  }
  get price(): ItemRecord | undefined {
    return priceOf(this.data);
  }

  protected refresh(): void {
    const { item, price, data } = this;
    this.cell.data = item;
    this.nameLb.text = item.name;
    this.flag.visible = !!data.intro;
    this.nameLb.width = this.nameRoom - (data.intro ? FLAG_WIDTH : 0);
    this.flagLb.text = data.intro;
    this.isEnough = !!price && this.showCost(price);
    this.gate.text = this.isOpen ? '' : this.gateText(data.vip);
    this.updateCount();
  }

  /** Shows the price. Returns whether the player can pay it. */
  protected showCost(price: ItemRecord): boolean {
    return showPrice(this.btn, price, this.words.buy ? getLanguage(this.words.buy) : '');
  }

  /** Shows how many the player can still buy. */
  updateCount(): void {
    this.isSoldOut = this.isGone;
    this.limitLb.text = this.limitText(this.bought);
    // If there is no limit, the picture stands lower, in the middle between name and price. The pivot does that
    // wherever a subclass has put the cell.
    this.cell.pivot.y = this.limitLb.text ? 0 : -PICTURE_SHIFT;
    this.ground.source = this.isSoldOut ? cards.done : cards.open;
    const soldText = this.isSoldOut && this.words.sold;
    this.sold.visible = this.isSoldOut && !soldText;
    this.gate.visible = !this.isSoldOut;
    this.btn.visible = this.isOpen && (!this.isSoldOut || !!soldText);
    this.btn.enabled = !soldText;
    if (!soldText) return;
    dropPrice(this.btn);
    this.btn.text = getLanguage(soldText);
  }

  private get bought(): number {
    const { shop_id, buy_type, id } = this.data;
    return ShopData.instance.getBuyLimit(shop_id, buy_type, id);
  }
  protected get isGone(): boolean {
    return this.data.buy_type > 0 && this.bought >= this.data.buy_number;
  }
  protected get isOpen(): boolean {
    return RoleData.instance.vip >= this.data.vip;
  }
  protected limitText(bought: number): string {
    return limitText(this.data, bought);
  }
  protected gateText(vip: number): string {
    return getLanguage(1002923 /* 贵族{0}可兑换 */, vip);
  }
}
