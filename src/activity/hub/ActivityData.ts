import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { timeLeft, timeUntil } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ALWAYS, BY_DAYS } from '../../shop/rules';
import { goodsOf, ShopHallDefinition } from '../../shop/tables';

/** A running activity as the server sends it. Each kind has its own fields. */
export interface ActivityVo {
  shopId: number;
  /** In seconds or milliseconds. */
  endTime?: number;
  /** State of the goods by their number: 0 can be claimed, 1 is claimed. */
  goodsMap?: Record<number, number>;
  /** What the player has paid in this event. */
  rmb?: number;
  group?: number;
  /**
   * Goods that the player has paid for. Then those of them that were claimed today, and those that were claimed for
   * good.
   */
  buyShopListId?: number[];
  dayAwards?: number[];
  gameconfigAwards?: number[];
  /** State of each group of goods: 1 if it was paid for. Then the state of each group's reward. */
  groupMap?: Record<number, number>;
  awardGroupMap?: Record<number, number>;
  /** How often the player has paid for each of the goods, and how often each was claimed. */
  payMap?: Record<number, number>;
  shopMap?: Record<number, number>;
  /** Goods on sale, and the end of the sale for those that have their own. */
  swid?: number[];
  swTime?: Record<number, number>;
  /**
   * Draws that were made; `cnt` counts those that are left. For the road of chests, 1 says that the player has paid for
   * the second row.
   */
  useCnt?: number;
  cnt?: number;
  /** How often each of the goods was bought. */
  limitMap?: Record<number, number>;
  /** What the player has recharged since the event began. */
  payAmount?: number;
  /** When the player has paid for the offer, in seconds. */
  payTime?: number;
  /** What the player has spent on each of the goods, and how often the player has taken a reward for it. */
  consumeMap?: Record<number, { consume: number; takeCnt?: number }>;
  /** State of each of the first recharge's goods. Then the number of days that have come for each tier. */
  shopListMap?: Record<number, number>;
  groupTimeMap?: Record<number, number>;
  /** Factor by which a scratch card has multiplied the reward. */
  rate?: number;
  /** Level of a shop that opens level by level. */
  level?: number;
  /** When the player will have been online long enough, in seconds. */
  onlineEndTime?: number;
  /** From when on a pack is free, in milliseconds. */
  starDayTime?: number;
  /** The event's counter: draws, or its own money. */
  num?: number;
  /** Gifts that the player has reached, and those that were claimed. */
  cAwards?: number[];
  awards?: number[];
  /** Days since the purchase, or of the event. */
  payDays?: number;
  /** How long the player was online, in milliseconds. */
  time?: number;
}

/** An offer that depends on the game server's age in days. */
export interface ActivityVo2 {
  shopid: number;
  endTime?: number;
  /** The present day of the offer. */
  openServerDay?: number;
  /** How often each of the goods was bought, and 1 while their reward can be claimed. */
  limitNum?: Record<number, number>;
  buy?: Record<number, number>;
}

/**
 * Shops where state 1 doesn't mean "claimed". Cards count their days. Goods that were paid for have 1 until they are
 * claimed. Spending has no such state.
 */
const PAID_FIRST: number[] = [
  Halls.gearPacks,
  Halls.playedPacks,
  Halls.packsWithGift,
  Halls.dailyHero,
  Halls.dailyDeal,
];

/** States of goods that are earned or paid for before they are claimed. */
export const GoodsMarks = { due: 1, claimed: 2 } as const;
export const markOf = ({ shop_id, id }: { shop_id: number; id: number }): number =>
  ActivityData.instance.actList[shop_id]?.goodsMap?.[id] ?? 0;
/** Whether the player can claim such goods in an event. */
export const isAnyDue = (hall: number): boolean => goodsOf(hall).some((goods) => markOf(goods) === GoodsMarks.due);

/** The group of goods and rewards that an activity has at the moment. */
export const groupOf = (hall: number): number => ActivityData.instance.actList[hall]?.group || 1;

/**
 * The running activities, and what the player has paid. `update` goes up when the server has sent some, `claims` when
 * the player has claimed something.
 */
export class ActivityData extends Data.with({ update: 0, claims: 0 }) {
  static get instance(): ActivityData {
    return single(ActivityData);
  }

  /** Activities by the number of their shop. */
  actList: Record<number, ActivityVo | undefined> = {};
  actList2: Record<number, ActivityVo2 | undefined> = {};
  /** Shops whose activity the server has closed. */
  delArr: number[] = [];
  /** The present day of the offers that depend on the game server's age. */
  mvcDay = 0;
  /** The day that the player looks at in the offer of daily gifts. */
  mvcAniu = 1;
  /**
   * Whether the server has sent `mvcDay` since its last clock answer. At midnight, that is the number of the new day
   * already.
   */
  private isDayTold = false;
  /** Days that the player has signed in for the gifts of the first week. */
  signDays = 0;
  /** Whether the opening sale has had its red dot since the login. */
  active3Bol = false;
  /** Everything that the player has ever recharged. */
  allMonery = 0;

  /** Takes an activity that is open, or open again. */
  setActivity(activity: ActivityVo): void {
    this.actList[activity.shopId] = activity;
    this.delArr = this.delArr.filter((shop) => shop !== activity.shopId);
    if (activity.shopId === Halls.dailyGifts && activity.group) this.setDay(activity.group);
  }

  setOffer(offer: ActivityVo2): void {
    this.actList2[offer.shopid] = offer;
    this.delArr = this.delArr.filter((shop) => shop !== offer.shopid);
    if (offer.shopid === Halls.dailyGifts) this.setDay(offer.openServerDay);
  }

  private setDay(day = 0): void {
    this.mvcDay = day;
    this.isDayTold = true;
    this.chooseDay();
  }
  /** Turns the daily gifts to the present day. */
  chooseDay(): void {
    this.mvcAniu = Math.max(1, this.mvcDay);
  }

  /** Removes these activities, which the server has closed. All others are open. */
  close(shops: readonly number[]): void {
    this.delArr = [...new Set(shops)];
    for (const shop of this.delArr) this.actList[shop] = this.actList2[shop] = undefined;
  }

  /** Marks goods that the player has just claimed. */
  draw(shop: number, goods: number): void {
    if (shop === Halls.dailyGifts) {
      const gifts = (this.actList2[shop] ??= { shopid: shop });
      gifts.buy = { ...gifts.buy, [goods]: 0 };
      return;
    }
    const activity = (this.actList[shop] ??= { shopId: shop });
    if (Halls.spending.includes(shop)) {
      const entry = activity.consumeMap?.[goods];
      if (entry) entry.takeCnt = Math.max(0, entry.takeCnt ?? 0) + 1;
    } else if (shop !== Halls.levelPacks) {
      const marks = (activity.goodsMap ??= {});
      marks[goods] =
        shop === Halls.monthCards ? -((marks[goods] ?? 0) + 1) : PAID_FIRST.includes(shop) ? GoodsMarks.claimed : 1;
    }
  }

  newDay(): void {
    this.signDays++;
    const gifts = this.actList2[Halls.dailyGifts];
    if (!gifts?.openServerDay || this.isDayTold) return;
    gifts.openServerDay++;
    this.mvcDay++;
  }
  clockSet(): void {
    this.isDayTold = false;
  }

  /** Whether the server has closed this activity. */
  getState1(shop: number): boolean {
    return this.delArr.includes(shop);
  }
  /** 1 if the reward of the goods was claimed. */
  getState(shop: number, goods: number): 0 | 1 {
    return this.actList[shop]?.goodsMap?.[goods] === 1 ? 1 : 0;
  }

  /** Milliseconds until an activity ends, below 0 after its end. 0 if the server hasn't sent it. */
  getLastTime(shop: number): number {
    const activity = this.actList[shop];
    return activity && ServerClock.instance.mvcTime ? timeUntil(activity.endTime) : 0;
  }
  /** Seconds until an event ends. If the server hasn't sent the event: whether its days have come. */
  getTime(shop: number): number | boolean {
    if (this.actList[shop]) return this.getLastTime(shop) / SECOND;
    const { type, open_day, run_day } = ShopHallDefinition.instance.getVo(shop);
    const { serverDay: today } = RoleData.instance;
    return type === BY_DAYS && (open_day <= today || open_day === 1) && today < open_day + run_day;
  }

  /** Whether one of these activities runs and is not over yet, or never ends. */
  getActState(shops: number[]): boolean {
    return shops.some((shop) => {
      const activity = this.actList[shop];
      return !!activity && (ShopHallDefinition.instance.getVo(shop).type === ALWAYS || timeLeft(activity.endTime) > 0);
    });
  }
}
