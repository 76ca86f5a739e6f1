import { ActivityData, type ActivityVo } from '../activity/hub/ActivityData';
import { Halls } from '../config/halls';
import { Limits, Shops } from '../config/shops';
import { fromFeatures, isOpen } from '../core/feature';
import { Data } from '../core/mvc/data';
import { ServerClock } from '../core/time/ServerClock';
import { assign } from '../engine/assign';
import { single } from '../engine/single';
import { counters } from './rules';
import { ShopDefinition, ShopHallDefinition, ShopVo } from './tables';

/**
 * What the player can do with goods or a reward: nothing yet, claim it, nothing any more, or nothing because it is
 * locked.
 */
export const EnumShopState = { none: -1, can: 0, hav: 1, lock: 2 };

/** A shop as the server sends it: how many of each goods the player has bought, and more for some shops. */
type ShopReply = {
  shopId: number;
  /** The group of goods that is on sale, if the shop has several. */
  groupId?: number;
  /** How much the player has of the activity's own currency. */
  value?: number;
  /**
   * The pedlar's goods, those that were bought, how often the player has exchanged them today, and when he brings new
   * ones.
   */
  goodsInfo?: number[];
  buyGoodsInfo?: number[];
  resetNum?: number;
  /** Seconds since 1970. */
  nextAutoResetTime?: number;
} & Partial<Record<(typeof counters)[number], Record<number, number>>>;
/** Goods of a shop, and how many of them the player has bought. */
export type ShopGoods = ShopVo & Partial<Record<(typeof counters)[number], number>>;

/** `update` goes up when the server has sent a shop, `changeUpdate` when the player has bought something. */
export class ShopData extends Data.with({ update: 0, changeUpdate: 0 }) {
  static get instance(): ShopData {
    return single(ShopData);
  }

  /** Goods that wait until the channel allows the payment, and their shop. Both are 0 if there are none. */
  buyId = 0;
  buyType = 0;
  /** How much the player has of the running activity's currency. */
  value = 0;
  /** The id of the goods that the player has bought last. */
  shopId = 0;
  ploy_res1 = 0;
  /**
   * How often the player has exchanged the pedlar's goods for free today, and when he brings new ones, in seconds since
   * 1970.
   */
  resetNum1 = 0;
  rollsAt = 0;

  /** The goods of each shop that the server has sent. */
  shopLists: Record<number, ShopGoods[] | undefined> = {};

  /** The server's time in milliseconds since 1970. It is 0 before the server's first answer. */
  get mvcTime(): number {
    return ServerClock.instance.mvcTime;
  }
  set mvcTime(now: number) {
    ServerClock.instance.mvcTime = now;
  }

  setShop(reply: ShopReply): void {
    const { shopId, groupId = 0, goodsInfo, buyGoodsInfo = [], resetNum = 0, nextAutoResetTime = 0 } = reply;
    if (!this.mvcTime) this.mvcTime = Date.now();
    if (shopId === Halls.giftPoints) this.value = reply.value ?? 0;
    if (goodsInfo) {
      assign(this, { resetNum1: resetNum, rollsAt: nextAutoResetTime });
      this.roll(shopId, goodsInfo, buyGoodsInfo);
      return;
    }
    const goods = ShopDefinition.instance.getShopBuyType(shopId).map((row): ShopGoods => {
      const counter = counters[row.buy_type];
      return assign(new ShopVo(), row, counter && { [counter]: reply[counter]?.[row.id] ?? 0 });
    });
    this.shopLists[shopId] = fromFeatures('shopLists', shopId)?.(goods, groupId) ?? goods;
    this.update++;
  }
  /** Sets the pedlar's goods. Those in `bought` are sold out, as he has one of each. */
  roll(shop: number, goods: number[], bought: number[] = []): void {
    this.shopLists[shop] = goods.map((id) =>
      Object.assign(ShopDefinition.instance.getVo(id), bought.includes(id) && { limitDailyReset: 0 }),
    );
    this.update++;
  }
  /** How many of the goods the player has bought in the present period of their limit. */
  getBuyLimit(shop: number, buyType: number, id: number): number {
    return this.shopLists[shop]?.find((goods) => goods.id === id)?.[counters[buyType]] ?? 0;
  }
  /** Counts bought goods. The server's next answer does so for monthly limits. */
  count(shop: number, id: number, num: number): void {
    this.shopId = id;
    const goods = this.shopLists[shop]?.find((goods) => goods.id === id);
    const counter = goods && counters[goods.buy_type];
    if (goods && shop === Shops.pedlar) goods.limitDailyReset = 0;
    else if (counter && goods.buy_type !== Limits.monthly)
      goods[counter] = Math.min((goods[counter] ?? 0) + num, goods.buy_number);
    this.changeUpdate++;
  }

  /** How many of the goods the player has bought. Some activities count that themselves. */
  getGoodsBuyTimes(id: number): number {
    const goods = ShopDefinition.instance.find(id);
    if (!goods) return 0;
    const activity = ActivityData.instance.actList[goods.shop_id];
    if (goods.shop_id === Halls.pairs) return (activity?.awardGroupMap && activity.groupMap?.[goods.group]) ?? 0;
    if (Halls.smallShops.includes(goods.shop_id)) return activity?.payMap?.[id] ?? 0;
    return this.getBuyLimit(goods.shop_id, goods.buy_type, id);
  }
  /** Whether the player may claim what an activity gives for the goods. */
  getGoodsPermession(id: number): boolean {
    const goods = ShopDefinition.instance.find(id);
    const activity = goods && ActivityData.instance.actList[goods.shop_id];
    if (!activity) return false;
    const isOwned = !!activity.buyShopListId?.includes(id);
    if (goods.shop_id === Halls.monthCards) return isOwned || activity.goodsMap?.[id] !== undefined;
    if (goods.shop_id === Halls.privileges) return isOwned;
    return goods.shop_id === Halls.pairs && activity.groupMap?.[goods.group] === 1;
  }

  /** What the player can do with goods of an activity. */
  getGoodsState(id: number): number {
    const goods = ShopDefinition.instance.find(id);
    const activity = goods && ActivityData.instance.actList[goods.shop_id];
    if (!activity) return EnumShopState.none;
    if (goods.shop_id === Halls.privileges) return tierState(id, activity);
    if (goods.shop_id === Halls.pairs) return groupState(goods.group, activity);
    if (Halls.smallShops.includes(goods.shop_id)) return paidState(goods, activity);
    // For other activities, their own code knows what can be claimed.
    return activity.goodsMap?.[id] === 1 ? EnumShopState.hav : EnumShopState.none;
  }

  /** Whether the player can claim something in an activity. */
  getShopNote(shop: number, fun = ShopHallDefinition.instance.getFunction(shop)): boolean {
    const goods = ShopDefinition.instance.getShopBuyType(shop);
    return isOpen(fun) && goods.some(({ id }) => this.getGoodsState(id) === EnumShopState.can);
  }
}

/** A tier that the player has bought gives one reward at once, and one each day. */
function tierState(id: number, { buyShopListId, dayAwards, gameconfigAwards }: ActivityVo): number {
  if (!buyShopListId?.includes(id)) return EnumShopState.none;
  return dayAwards?.includes(id) && gameconfigAwards?.includes(id) ? EnumShopState.hav : EnumShopState.can;
}

const groupState = (group: number, { groupMap, awardGroupMap }: ActivityVo): number =>
  (groupMap?.[group] === 1 ? awardGroupMap?.[group] : undefined) ?? EnumShopState.none;

/** Each payment can be claimed once. */
function paidState({ id, buy_number }: ShopVo, { payMap, shopMap }: ActivityVo): number {
  if (!payMap || !shopMap) return EnumShopState.none;
  const [paid, claimed] = [payMap[id] ?? 0, shopMap[id] ?? 0];
  if (paid > claimed) return EnumShopState.can;
  return paid < buy_number ? EnumShopState.none : EnumShopState.hav;
}
