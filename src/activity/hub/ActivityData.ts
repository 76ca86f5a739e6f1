import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { timeLeft, timeUntil } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { DAY } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ALWAYS, BY_DAYS } from '../../shop/rules';
import { ShopHallDefinition } from '../../shop/tables';

/** A running activity, as the server tells of it; each kind has fields of its own. */
export interface ActivityVo {
  shopId: number;
  startTime?: number;
  /** In seconds or milliseconds. */
  endTime?: number;
  /** When it comes again, in milliseconds. */
  nextTime?: number;
  /** Goods by number: 0 can be claimed, 1 is claimed. */
  goodsMap?: Record<number, number>;
  /** What the player has paid there. */
  rmb?: number;
  group?: number;
  /** Goods that were paid, and of them those claimed today and for good. */
  buyShopListId?: number[];
  dayAwards?: number[];
  gameconfigAwards?: number[];
  /** State of each group of goods: 1 once it is paid, and then that of its reward. */
  groupMap?: Record<number, number>;
  awardGroupMap?: Record<number, number>;
  /** In seconds or milliseconds, by the event. */
  payMap?: Record<number, number>;
  shopMap?: Record<number, number>;
  /** Goods on sale, and when those end that are sold for a time of their own. */
  swid?: number[];
  swTime?: Record<number, number>;
  /** Draws that were made, and that are left. Elsewhere 1 says that the player has paid for the second row of chests. */
  useCnt?: number;
  /** Keys towards the next lucky box. */
  keys?: number;
  /** Deeds that have brought one today. */
  done?: string[];
  cnt?: number;
  /** How often each of the goods was bought. */
  limitMap?: Record<number, number>;
  /** Recharged since the event began. */
  payAmount?: number;
  /** When it was bought, in seconds. */
  payTime?: number;
  /** What was spent on each of the goods, and how often a reward was taken for it. */
  consumeMap?: Record<number, { consume: number; takeCnt?: number }>;
  /** State of each of the first recharge's goods; and for each tier the days that have come. */
  shopListMap?: Record<number, number>;
  groupTimeMap?: Record<number, number>;
  /** By how much a scratch card has multiplied the reward. */
  rate?: number;
  /** Level of a shop that opens level by level. */
  level?: number;
  /** When the player has stayed long enough, in seconds. */
  onlineEndTime?: number;
  /** When a pack can be had for nothing, in milliseconds. */
  starDayTime?: number;
  /** What the event counts: draws, or its own currency. */
  num?: number;
  /** Gifts that were reached, and those that were claimed. */
  cAwards?: number[];
  awards?: number[];
  /** Days since the purchase, or of the event. */
  payDays?: number;
  /** How long the player was there, in milliseconds. */
  time?: number;
}

/** An offer that follows the days of the server. */
export interface ActivityVo2 {
  shopid: number;
  endTime?: number;
  /** The day that it has reached. */
  openServerDay?: number;
  /** How often each of the goods was bought, and 1 while their reward waits. */
  limitNum?: Record<number, number>;
  buy?: Record<number, number>;
}

/**
 * Shops where 1 doesn't mean "claimed": cards count their days, what was paid there is 1 until it is claimed, and
 * spending has no mark.
 */
const PAID_FIRST: number[] = [
  Halls.gearPacks,
  Halls.playedPacks,
  Halls.packsWithGift,
  Halls.dailyHero,
  Halls.dailyDeal,
];

/** Marks of goods that are earned, or paid, before they are claimed. */
export const GoodsMarks = { due: 1, claimed: 2 } as const;
export const markOf = ({ shop_id, id }: { shop_id: number; id: number }): number =>
  ActivityData.instance.actList[shop_id]?.goodsMap?.[id] ?? 0;

/**
 * The running activities, and what the player has paid. `update` goes up when the server tells of some, `claims` when the
 * player has claimed something.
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
  /** The server's day, for the offers that follow it. */
  mvcDay = 0;
  /** The server has told it since its clock last answered: with a new day, this is the new one already. */
  private isDayTold = false;
  /** Days that the player has signed in for the gifts of the first week. */
  signDays = 0;
  /** The opening sale has called the player since the login. */
  active3Bol = false;
  /** All that was ever recharged. */
  allMonery = 0;
  /** Events that the player has looked at today. */
  readonly seen = new Set<number>();
  /** The window of events that was shown last. */
  shownIn = '';

  /** The server's news of an activity, which is open, again or still. */
  take(activity: ActivityVo): void {
    this.actList[activity.shopId] = activity;
    this.delArr = this.delArr.filter((shop) => shop !== activity.shopId);
  }

  takeOffer(offer: ActivityVo2): void {
    this.actList2[offer.shopid] = offer;
    this.delArr = this.delArr.filter((shop) => shop !== offer.shopid);
    if (offer.shopid !== Halls.dailyGifts) return;
    this.mvcDay = offer.openServerDay ?? 0;
    this.isDayTold = true;
  }

  /** The server has closed these, and no others. */
  close(shops: readonly number[]): void {
    this.delArr = [...new Set(shops)];
    for (const shop of this.delArr) this.actList[shop] = this.actList2[shop] = undefined;
  }

  /** Marks what the player has just claimed. */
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
    this.seen.clear();
    const gifts = this.actList2[Halls.dailyGifts];
    if (!gifts?.openServerDay || this.isDayTold) return;
    gifts.openServerDay++;
    this.mvcDay++;
  }
  clockSet(): void {
    this.isDayTold = false;
  }

  /** Whether the server has closed it. */
  getState1(shop: number): boolean {
    return this.delArr.includes(shop);
  }
  /** 1 when the reward of the goods is claimed. */
  getState(shop: number, goods: number): 0 | 1 {
    return this.actList[shop]?.goodsMap?.[goods] === 1 ? 1 : 0;
  }

  /** Milliseconds that an activity still has, below 0 once it is over; 0 for one that the server hasn't told of. */
  getLastTime(shop: number): number {
    const activity = this.actList[shop];
    return activity && ServerClock.instance.mvcTime ? timeUntil(activity.endTime) : 0;
  }
  /** In how many days an event comes again; 0 where nobody knows. */
  daysUntilNext(shop: number): number {
    return Math.ceil(timeLeft(this.actList[shop]?.nextTime) / DAY);
  }
  /** Seconds until an event ends. Of one that the server hasn't told of: whether its days have come. */
  getTime(shop: number): number | boolean {
    if (this.actList[shop]) return this.getLastTime(shop) / 1000;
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
