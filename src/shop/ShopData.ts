import { ActivityData, type ActivityVo } from '../activity/hub/ActivityData';
import { Halls } from '../config/halls';
import { Limits, Shops } from '../config/shops';
import { fromFeatures, isOpen } from '../core/feature';
import { Data } from '../core/mvc/data';
import { ServerClock } from '../core/time/ServerClock';
import { assign } from '../engine/assign';
import { single } from '../engine/single';
import { ShopDefinition, ShopHallDefinition, ShopVo } from './tables';

/** What can be done with goods or a reward: nothing yet, take it, nothing more; or it is locked. */
export const EnumShopState = { none: -1, can: 0, hav: 1, lock: 2 };

/** For each kind of limit the field that counts what was bought while it holds. */
const counters: Record<number, 'limitDailyReset' | 'limitNeverReset' | 'limitWeekReset' | 'limitMonthReset'> = {
  [Limits.daily]: 'limitDailyReset',
  [Limits.ever]: 'limitNeverReset',
  [Limits.weekly]: 'limitWeekReset',
  [Limits.monthly]: 'limitMonthReset',
};
/** What the server tells of a shop: by goods, how many the player has bought; and what some shops tell besides. */
type ShopReply = {
  shopId: number;
  /** Goods on sale, where the shop has several groups of them. */
  groupId?: number;
  /** Amount of the activity's own currency. */
  value?: number;
  /** The pedlar's goods, those of them that were bought, how often they were exchanged today, and when he comes again. */
  goodsInfo?: number[];
  buyGoodsInfo?: number[];
  resetNum?: number;
  /** In seconds since 1970. */
  nextAutoResetTime?: number;
} & Partial<Record<(typeof counters)[number], Record<number, number>>>;
/** Goods of a shop, with how many were bought. */
export type ShopGoods = ShopVo & Partial<Record<(typeof counters)[number], number>>;

/** `update` goes up when a shop was told of, `changeUpdate` when something was bought. */
export class ShopData extends Data.with({ update: 0, changeUpdate: 0 }) {
  static get instance(): ShopData {
    return single(ShopData);
  }

  /** Goods and their shop that wait for the channel's leave to be paid; 0 for none. */
  buyId = 0;
  buyType = 0;
  /** Amount of the running activity's own currency. */
  value = 0;
  /** The goods that were last bought. */
  shopId = 0;
  ploy_res1 = 0;
  /** How often the pedlar's goods were exchanged for nothing today, and when others come by themselves, in seconds. */
  resetNum1 = 0;
  rollsAt = 0;

  /** The goods of each shop that the server has told of. */
  shopLists: Record<number, ShopGoods[] | undefined> = {};

  /** The server clock in milliseconds since 1970; 0 before its first answer. */
  get mvcTime(): number {
    return ServerClock.instance.mvcTime;
  }
  set mvcTime(now: number) {
    ServerClock.instance.mvcTime = now;
  }

  fill(reply: ShopReply): void {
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
  /** The pedlar shows these goods. Of what was bought nothing is left: he has one of each. */
  roll(shop: number, goods: number[], bought: number[] = []): void {
    this.shopLists[shop] = goods.map((id) =>
      Object.assign(ShopDefinition.instance.getVo(id), bought.includes(id) && { limitDailyReset: 0 }),
    );
    this.update++;
  }
  /** How many of the goods the player has bought while their limit holds. */
  getBuyLimit(shop: number, buyType: number, id: number): number {
    return this.shopLists[shop]?.find((goods) => goods.id === id)?.[counters[buyType]] ?? 0;
  }
  /** Counts goods that were bought. */
  count(shop: number, id: number, num: number): void {
    this.shopId = id;
    const goods = this.shopLists[shop]?.find((goods) => goods.id === id);
    const counter = goods && counters[goods.buy_type];
    if (goods && shop === Shops.pedlar) goods.limitDailyReset = 0;
    else if (counter) goods[counter] = Math.min((goods[counter] ?? 0) + num, goods.buy_number);
    this.changeUpdate++;
  }

  /** How many of the goods were bought, wherever the activity counts them. */
  getGoodsBuyTimes(id: number): number {
    const goods = ShopDefinition.instance.find(id);
    if (!goods) return 0;
    const activity = ActivityData.instance.actList[goods.shop_id];
    if (goods.shop_id === Halls.pairs) return (activity?.awardGroupMap && activity.groupMap?.[goods.group]) ?? 0;
    if (Halls.smallShops.includes(goods.shop_id)) return activity?.payMap?.[id] ?? 0;
    return this.getBuyLimit(goods.shop_id, goods.buy_type, id);
  }
  /** Whether the player has a right to what an activity gives for the goods. */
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
    // What can be claimed in the others, their screens know.
    return activity.goodsMap?.[id] === 1 ? EnumShopState.hav : EnumShopState.none;
  }

  /** Whether something of an activity waits to be claimed. */
  getShopNote(shop: number, fun = ShopHallDefinition.instance.getFunction(shop)): boolean {
    const goods = ShopDefinition.instance.getShopBuyType(shop);
    return isOpen(fun) && goods.some(({ id }) => this.getGoodsState(id) === EnumShopState.can);
  }
}

/** A tier that was bought gives something each day and something once. */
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
