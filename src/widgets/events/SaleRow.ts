import { getRewards } from '../../config/formats/rewards';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_SHOP, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, scrollList } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { setProps, skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { CHOICE } from '../../player/bag/rules';
import { HeroVo, heroesIn } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../../shop/ShopEvents';
import { Alert } from '../dialogs/Alert';
import { showSources, tellShortage } from '../dialogs/GetFromPanel';
import { showTappedItem } from '../dialogs/ShowRewardPanel';
import { CLAIM_ROW, type Claim, ClaimRow } from '../goods/ClaimRow';
import { BossRWRender, type ItemRecord } from '../goods/itemCells';
import { affords, ownedOf, shortageOf } from '../goods/owned';
import { costsOf, priceOf } from '../goods/price';
import { Tag } from '../goods/Tag';
import { visit } from '../visit';
import { EventPanel, inPairs } from './EventPanel';

/** How often the player has bought the goods in the present period of their limit. */
export const timesBought = ({ shop_id, buy_type, id }: ShopGoods): number =>
  buy_type > 0 ? ShopData.instance.getBuyLimit(shop_id, buy_type, id) : 0;
export const isGone = (goods: ShopGoods, bought = timesBought(goods)): boolean =>
  goods.buy_type > 0 && bought >= goods.buy_number;
export const limitOf = (goods: ShopGoods, bought = timesBought(goods)): string =>
  goods.buy_type > 0 ? UIUtil.getTxtLimit(bought, goods.buy_number, goods.buy_type) : '';

/** Whether the player can buy the goods now. */
export function isAffordable(goods: ShopGoods): boolean {
  const costs = costsOf(goods);
  return !isGone(goods) && RoleData.instance.vip >= goods.vip && costs.length > 0 && costs.every(affords);
}

/** New heroes are presented in their own way, so no other gain is shown for them. */
const gainOf = ({ reward }: ShopGoods): 'flies' | 'shown' | undefined =>
  heroesIn(reward).length ? undefined : 'flies';
const exchange = (goods: ShopGoods, gain = gainOf(goods), doubt = doubleOf(goods)): void => {
  const { shop_id: shopId, id: goodsId } = goods;
  const send = () =>
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1, gain }));
  if (doubt) Alert.instance.show(doubt, send);
  else send();
};

/** Asks whether the player wants a second one of something that is seldom needed twice. */
function doubleOf({ reward }: ShopGoods): string | undefined {
  const double = getRewards(reward).find(isOwned);
  return double && getLanguage(1013107 /* 你已经有{0}了… */, double.name);
}

/**
 * Whether the player already has a thing that is seldom needed twice: a hero, or a box with a choice that still lies in
 * the bag.
 */
function isOwned(gain: ItemRecord): boolean {
  if (gain instanceof HeroVo) return RoleData.instance.heroList.some(({ heroId }) => heroId === gain.heroId);
  return gain instanceof ItemVo && gain.lbtype === CHOICE && BagData.instance.getCount(gain.itemId) > 0;
}

/** Goods that cost one of so many parts of the player's gold, or more, are only sold after a question. */
const DEAR = 4;

/** Pays for goods that one tap buys. Asks first if they take a large part of the player's gold. */
export function pay(price: ItemRecord | undefined, agreed: () => void): void {
  if (!price || shortageOf(price) !== Codes.noGold) agreed();
  else if (price.num * DEAR >= RoleData.instance.gold) {
    Alert.instance.show(getLanguage(1007041 /* 要花费{0}元宝… */, price.num), agreed);
  } else Alert.instance.showGoldTip(() => price.num, agreed);
}

/** Buys one of the goods, or tells why the player can't. */
export function buy(goods: ShopGoods, gain?: 'flies' | 'shown'): void {
  const { vip } = goods;
  const price = priceOf(goods);
  if (RoleData.instance.vip < vip) {
    Alert.instance.show(getLanguage(1004829 /* 贵族{0}才能购… */, vip), () => visit(`1,${UI_ID_VIP},0`));
  } else if (price && ownedOf(price) < price.num) tellShortage(price);
  else pay(price, () => exchange(goods, gain));
}

/** Goods of an event that cost what the player has, not money. */
export class SaleRow extends ClaimRow<ShopGoods> {
  protected bought = timesBought;
  protected buy = buy;

  protected claimOf(goods: ShopGoods): Claim {
    const { intro, name, reward, vip } = goods;
    const isLow = RoleData.instance.vip < vip;
    const bought = this.bought(goods);
    const isDouble = !isGone(goods, bought) && getRewards(reward).some(isOwned);
    const limit = isDouble ? getLanguage(1013106 /* 已拥有 */) : limitOf(goods, bought);
    return {
      text: name || intro || getRewards(reward)[0]?.name,
      rewards: reward,
      limit: isLow ? getLanguage(1004637 /* 贵族{0}可购买 */, vip) : limit,
      state: isGone(goods, bought) ? 'claimed' : 'open',
      price: priceOf(goods),
      press: () => this.buy(goods),
    };
  }
}

class Gain extends BossRWRender {
  private owned = setProps(new Tag(), { x: -4, y: -6, width: 66, height: 26, scaleX: 1.3, scaleY: 1.3 });

  constructor() {
    super();
    assign(this, { scaleX: 0.78, scaleY: 0.78 });
    this.addChild(this.owned);
    this.on(TAP, this.tapped, this);
  }
  protected override refresh(): void {
    super.refresh();
    this.owned.text = isOwned(this.data) ? getLanguage(1013106 /* 已拥有 */) : '';
  }
  protected tapped(tap: Touch): void {
    showTappedItem(tap);
  }
}

/** Colours of the outline of an amount: enough, and too little. */
const EDGES = ['#000000', '#c8281a'];

/** A thing to give, with how many the player has. If these are too few, a tap shows where to get more. */
class Cost extends Gain {
  constructor() {
    super();
    assign(this.count, { x: -2, width: 94, align: 'center' });
  }
  protected override tapped(tap: Touch): void {
    if (affords(this.data)) super.tapped(tap);
    else showSources(this.data);
    tap.stopPropagation();
  }

  protected override refresh(): void {
    super.refresh();
    this.count.strokeColor = EDGES[Number(ownedOf(this.data) < this.data.num)];
  }
  protected override countOf(item: ItemRecord): string {
    return `${AutoUtil.getNumberStr(ownedOf(item))}/${AutoUtil.getNumberStr(item.num)}`;
  }
}
const cells = { y: 44, height: 80 } as const;
const COSTS_X = 14;
/** Pixels from one cost to the next. */
const COST_DISTANCE = 84;
const ARROW_WIDTH = 40;
/** The x of the right end of the gains. */
const GAINS_END = 428;

/** A row that exchanges things: the costs, an arrow, and the gains. */
export class BarterRow extends skinned(
  ListRenderer<ShopGoods>,
  skin(
    'BarterRowSkin',
    CLAIM_ROW,
    card('ground'),
    label({ look: 'noteOnPaper', x: 18, y: 12, textId: 1006363 /* 付出 */ }),
    scrollList('costBar', 'costs', {
      ...cells,
      x: COSTS_X,
      width: 156,
      itemRenderer: () => Cost,
      layout: row({ hgap: 12 }),
    }),
    image('arrow', { source: 'kit_json.right', y: 64, width: 28, height: 34, touchEnabled: false }),
    label('gainLb', { look: 'noteOnPaper', y: 12, textId: 1006364 /* 得到 */ }),
    label('soon', { look: 'gainOnPaper', size: 20, y: 12, width: 190, fit: true }),
    scrollList('gainBar', 'gains', {
      ...cells,
      itemRenderer: () => Gain,
      layout: row({ hgap: 4 }),
    }),
    label('limitLb', { look: 'noteOnPaper', x: 420, y: 14, width: 166, align: 'center', fit: true }),
    button('btn', { x: 436, y: 48, width: 136, kind: 'claim', textId: 1006367 /* 兑换 */ }),
    button('moreBtn', { x: 436, y: 48, width: 136, kind: 'second', textId: 1009300 /* 去收集 */ }),
    image('img as soldOut', { source: 'kit_json.soldOut', x: 448, y: 44, touchEnabled: false }),
  ),
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => exchange(this.data, undefined, this.doubt()));
    this.moreBtn.on(TAP, () => {
      const missing = getRewards(this.data.price).find((cost) => !affords(cost));
      if (missing) tellShortage(missing, Codes.short);
    });
  }

  /** Tells how much of the costs is missing. Subclasses can tell when the player will have enough. */
  protected whenEnough(costs: ItemRecord[]): string {
    const missing = costs.find((cost) => !affords(cost))!;
    return getLanguage(1016620 /* 还差{0} */, AutoUtil.getNumberStr(missing.num - ownedOf(missing)));
  }

  /** A question that the player has to agree to before the exchange. */
  protected doubt(): string | undefined {
    return doubleOf(this.data);
  }

  protected refresh(): void {
    const costs = getRewards(this.data.price);
    const isOver = isGone(this.data);
    const missing = !costs.every(affords);
    this.costs.dataProvider = costs;
    this.gains.dataProvider = getRewards(this.data.reward);
    const end = COSTS_X + COST_DISTANCE * costs.length;
    this.arrow.x = end - 6;
    this.gainBar.x = end + ARROW_WIDTH - 10;
    this.gainLb.x = this.gainBar.x + 2;
    this.gainBar.width = GAINS_END - this.gainBar.x;
    this.soon.x = this.gainLb.x + 56;
    this.soon.text = missing && !isOver ? this.whenEnough(costs) : '';
    this.limitLb.text = limitOf(this.data);
    this.ground.source = isOver ? cards.done : cards.open;
    this.soldOut.visible = isOver;
    this.btn.visible = !isOver && !missing;
    this.moreBtn.visible = !isOver && missing;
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

/** Sorts exchanges: first those that the player can make now, and last those that are used up. */
const rankOf = (goods: ShopGoods): number => (isGone(goods) ? 2 : Number(!getRewards(goods.price).every(affords)));

/** Base of the panels that exchange things. Exchanges that the player can make now come first. */
export class BarterPanel extends SalePanel {
  protected override picture = 'exchange';
  protected override row = BarterRow;
  protected override rows = (): ShopGoods[] =>
    (ShopData.instance.shopLists[this.shop] ?? []).toSorted((a, b) => rankOf(a) - rankOf(b));
}
