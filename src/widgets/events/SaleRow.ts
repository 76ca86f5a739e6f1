import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHOP, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../../shop/ShopEvents';
import { Alert } from '../dialogs/Alert';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { CLAIM_ROW, type Claim, ClaimRow } from '../goods/ClaimRow';
import { BossRWRender, type ItemRecord, small } from '../goods/itemCells';
import { affords, shortageOf } from '../goods/owned';
import { costsOf, type Limits, limitText, priceOf } from '../goods/price';
import { visit } from '../visit';
import { EventPanel, inPairs } from './EventPanel';

/** How often the player has bought the goods in the present period of their limit. */
export const timesBought = ({ shop_id, buy_type, id }: ShopGoods): number =>
  buy_type > 0 ? ShopData.instance.getBuyLimit(shop_id, buy_type, id) : 0;
export const isGone = (goods: ShopGoods, bought = timesBought(goods)): boolean =>
  goods.buy_type > 0 && bought >= goods.buy_number;

/** Whether the player can buy the goods now. */
export function isAffordable(goods: ShopGoods): boolean {
  const costs = costsOf(goods);
  return !isGone(goods) && RoleData.instance.vip >= goods.vip && costs.length > 0 && costs.every(affords);
}

export const exchange = ({ shop_id: shopId, id: goodsId }: ShopGoods): void =>
  MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1, gain: 'flies' }));

/** Pays for goods that one tap buys. */
function pay(price: ItemRecord | undefined, agreed: () => void): void {
  if (price && shortageOf(price) === Codes.noGold) Alert.instance.showGoldTip(() => price.num, agreed);
  else agreed();
}

/** Buys one of the goods, or tells why the player can't. */
export function buy(goods: ShopGoods): void {
  const { vip } = goods;
  const price = priceOf(goods);
  if (RoleData.instance.vip < vip) {
    Alert.instance.show(getLanguage(1004829 /* 贵族{0}才能购… */, vip), () => visit(`1,${UI_ID_VIP},0`));
  } else if (price && !affords(price)) ErrorCode.addCode(shortageOf(price));
  else pay(price, () => exchange(goods));
}

/** Goods of an event that cost what the player has, not money. If the player can't buy them, the button does nothing. */
export class SaleRow extends ClaimRow<ShopGoods> {
  protected bought = timesBought;
  protected limits?: Limits;
  /** Texts on the button, by state. */
  protected deeds = { open: 1006323 /* 兑换 */, claimed: 1006324 /* 已兑完 */ };
  protected buy = (goods: ShopGoods): void => {
    if (isAffordable(goods)) exchange(goods);
  };

  protected claimOf(goods: ShopGoods): Claim {
    const { intro, name, reward, vip } = goods;
    const isLow = RoleData.instance.vip < vip;
    const bought = this.bought(goods);
    const state = isGone(goods, bought) ? 'claimed' : 'open';
    return {
      text: name || intro || getRewards(reward)[0]?.name,
      rewards: reward,
      limit: isLow ? getLanguage(1004637 /* 贵族{0}可购买 */, vip) : limitText(goods, bought, this.limits),
      state,
      buttonPlace: this.deeds[state],
      price: priceOf(goods),
      press: () => this.buy(goods),
    };
  }
}

const cells = {
  y: 31,
  height: 80,
  width: 168,
  itemRenderer: small(BossRWRender, 0.78),
  layout: row({ hgap: 8 }),
} as const;

/**
 * A row that exchanges things: the costs, an arrow, and the gains. While something is missing, a note stands in place of
 * the button.
 */
class TimeHd9Render extends skinned(
  ListRenderer<ShopGoods>,
  skin(
    'TimeHd9RenderSkin',
    CLAIM_ROW,
    card('ground'),
    scrollList('costBar', 'costs', { ...cells, x: 16 }),
    label('lb0', { look: 'noteOnPaper', x: 180, y: 30, width: 52, align: 'center', textId: 1006364 /* 可换 */ }),
    image({ source: 'kit_json.right', x: 192, y: 62, width: 28, height: 34, touchEnabled: false }),
    scrollList('gainBar', 'gains', { ...cells, x: 230 }),
    label('limitLb', { look: 'noteOnPaper', x: 410, y: 14, width: 166, align: 'center', fit: true }),
    button('btn', { x: 428, y: 48, width: 136, kind: 'claim', textId: 1006367 /* 兑换 */ }),
    label('short', {
      look: 'warningOnPaper',
      size: 20,
      x: 410,
      y: 66,
      width: 166,
      align: 'center',
      textId: 1006363 /* 材料不足 */,
    }),
    image('soldOut', { source: 'kit_json.soldOut', x: 440, y: 44, touchEnabled: false }),
  ),
) {
  private limits: Limits = [1006365 /* 今日限换 {0}… */, 1006366 /* 永久限换 {0}… */];

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const list of [this.costs, this.gains]) list.on(TAP, showTappedItem);
    this.btn.on(TAP, () => exchange(this.data));
  }

  protected refresh(): void {
    const costs = getRewards(this.data.price);
    const isOver = isGone(this.data);
    const isShort = !costs.every(affords);
    this.costs.dataProvider = costs;
    this.gains.dataProvider = getRewards(this.data.reward);
    this.limitLb.text = limitText(this.data, timesBought(this.data), this.limits);
    this.ground.source = isOver ? cards.done : cards.open;
    this.soldOut.visible = isOver;
    this.btn.visible = !isOver && !isShort;
    this.short.visible = !isOver && isShort;
  }
}

const isSaleRow = (row: ItemRenderer): boolean => row === SaleRow || row.prototype instanceof SaleRow;

/** Base of the panels that sell the goods of an event's shop. */
export class SalePanel extends EventPanel<ShopGoods> {
  protected picture = 'openingSale';
  protected row: ItemRenderer = SaleRow;
  private low = () => new (this.row as typeof SaleRow)().narrow(false);
  private high = () => new (this.row as typeof SaleRow)().narrow(true);
  protected rows = (): ShopGoods[] => ShopData.instance.shopLists[this.shop] ?? [];
  /** The id of the shop. For most events it is the id of the event. */
  protected get shop(): number {
    return this.hall;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(ShopData.instance, ['update', 'changeUpdate'], this.update);
  }

  override show(hall?: number): void {
    super.show(hall);
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: this.shop }));
  }

  /** If most goods are single things, two rows stand side by side. */
  protected override arrange(): void {
    const counts = this.rows().map(({ reward }) => getRewards(reward).length);
    const most = Math.max(...counts);
    const isNarrow = counts.filter((count) => count === 1).length > counts.length / 2 && most <= 3;
    if (this.exhibit || !isNarrow || !isSaleRow(this.row)) super.arrange();
    else {
      this.list.itemRenderer = most > 1 ? this.high : this.low;
      this.list.layout = inPairs;
    }
  }
}

/** A stall that exchanges things. */
export class TimeHd9 extends SalePanel {
  protected override picture = 'exchange';
  protected override row = TimeHd9Render;
  protected override timeWords = { seconds: true };
}
