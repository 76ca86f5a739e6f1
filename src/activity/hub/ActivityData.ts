import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** A running activity, as the server tells of it; each kind has fields of its own. */
export interface ActivityVo {
  shopId: number;
  /** Goods by number: 0 can be claimed, 1 is claimed. */
  goodsMap?: Record<number, number>;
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
}
