import { ActivityData } from '../../activity/hub/ActivityData';
import { TimeHdData } from '../../activity/timed/TimeHdData';
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { goodsOf, type ShopVo } from '../tables';

/** The tiers. Each is an activity with its own shop. */
export const TIERS: readonly number[] = Halls.pointShops;

/** Paid tiers that open shops for recruitment points, and gifts for staying online and recharging. */
export class Bt8HdData extends Data {
  static get instance(): Bt8HdData {
    return single(Bt8HdData);
  }

  /** Whether the player has bought the tier. */
  getGmVipLv(shop: number): boolean {
    return !!ActivityData.instance.actList[shop]?.rmb;
  }

  /**
   * Whether the player has enough points for something in the shop of a tier. The first of its goods is the tier
   * itself, so it doesn't count.
   */
  getNote1(shop: number): boolean {
    if (!this.getGmVipLv(shop)) return false;
    const [, ...goods] = goodsOf(shop);
    const { hero_point } = RoleData.instance;
    return goods.some(({ price }) => getRewards(price).some(({ num }) => num <= hero_point));
  }
  getNote(): boolean {
    return TIERS.some((shop) => this.getNote1(shop));
  }

  private isClaimed = ({ shop_id, id }: ShopVo): boolean => ActivityData.instance.getState(shop_id, id) === 1;

  /** Whether the events for staying online and for recharging are both on. */
  get isOn(): boolean {
    return (
      isOpen(Functions.onlineGifts) &&
      [Halls.staying, Halls.stayingRecharge].every((kind) => TimeHdData.instance.getBol1(kind))
    );
  }
  /** The player gets a gift for staying online until this time, in seconds since 1970. */
  get onlineEnd(): number {
    return ActivityData.instance.actList[Halls.staying]?.onlineEndTime ?? 0;
  }
  get isOnlineClaimed(): boolean {
    return goodsOf(Halls.staying).some(this.isClaimed);
  }
  get recharge(): { goods: ShopVo; rmb: number; isClaimed: boolean } {
    const [goods] = goodsOf(Halls.stayingRecharge);
    return {
      goods,
      rmb: ActivityData.instance.actList[Halls.stayingRecharge]?.rmb ?? 0,
      isClaimed: this.isClaimed(goods),
    };
  }

  /** Whether a gift of either event can be claimed. */
  getNote2(): boolean {
    if (!this.isOn) return false;
    const { goods, rmb, isClaimed } = this.recharge;
    return (rmb >= goods.condition && !isClaimed) || this.getNote3();
  }
  getNote3(): boolean {
    return timeLeft(this.onlineEnd) <= 0 && !this.isOnlineClaimed;
  }
}
