import { ShopHallDefinition } from '../../config/tables/shops';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { single } from '../../engine/single';

/** A running activity, as the server tells of it; each kind has fields of its own. */
export interface ActivityVo {
  shopId: number;
  /** In seconds or milliseconds. */
  endTime?: number;
  /** Goods by number: 0 can be claimed, 1 is claimed. */
  goodsMap?: Record<number, number>;
  /** What the player has paid there. */
  rmb?: number;
  group?: number;
  /** Goods that were paid, and of them those claimed today and for good. */
  buyShopListId?: number[];
  dayAwards?: number[];
  gameconfigAwards?: number[];
  /** By group of goods: 1 once it is paid, and then the state of its reward. */
  groupMap?: Record<number, number>;
  awardGroupMap?: Record<number, number>;
  /** By goods, how often they were paid and how often claimed. */
  payMap?: Record<number, number>;
  shopMap?: Record<number, number>;
}

/** Kind of activities without an end. */
const FOR_EVER = 1;

/** The running activities, and what the player has paid. */
export class ActivityData extends Data.with({ update: 0 }) {
  static get instance(): ActivityData {
    return single(ActivityData);
  }

  /** By the number of their shop. */
  actList: Record<number, ActivityVo | undefined> = {};
  /** The player has been asked to the timed activities since the login. */
  active3Bol = false;
  /** All that was ever recharged. */
  allMonery = 0;

  /** Whether one of these activities runs and is not over yet, or never ends. */
  getActState(shops: number[]): boolean {
    return shops.some((shop) => {
      const activity = this.actList[shop];
      return (
        !!activity && (ShopHallDefinition.instance.getVo(shop).type === FOR_EVER || timeLeft(activity.endTime) > 0)
      );
    });
  }
}
