import { ActivityData } from '../activity/hub/ActivityData';
import { getRewards } from '../config/formats/rewards';
import { ShopDefinition } from '../config/tables/shops';
import { Data } from '../core/mvc/data';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';

/** Each tier is an activity of its own, with a shop behind it. */
const TIERS = [1032, 1033, 1034, 1038];

/** The tiers of privileges that open shops for recruitment points. */
export class Bt8HdData extends Data {
  static get instance(): Bt8HdData {
    return single(Bt8HdData);
  }

  /** Whether the player has bought the tier. */
  getGmVipLv(shop: number): boolean {
    return !!ActivityData.instance.actList[shop]?.rmb;
  }

  /** Whether the player can buy something there. The first of the goods is the tier itself. */
  getNote1(shop: number): boolean {
    if (!this.getGmVipLv(shop)) return false;
    const [, ...goods] = ShopDefinition.instance.getShopBuyType(shop);
    const { hero_point } = RoleData.instance;
    return goods.some(({ price }) => getRewards(price).some(({ num }) => num <= hero_point));
  }
  getNote(): boolean {
    return TIERS.some((shop) => this.getNote1(shop));
  }
}
