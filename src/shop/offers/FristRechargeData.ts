import { ActivityData } from '../../activity/hub/ActivityData';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { EnumShopState } from '../ShopData';
import { ShopDefinition, type ShopVo } from '../tables';
import { GIFT_DAYS } from './rules';

export const TIERS = [0, 1, 2] as const;

/**
 * The first recharge: three tiers, each with gifts on three days. `drawChange` goes up when the player has claimed
 * gifts.
 */
export class FristRechargeData extends Data.with({ drawChange: 0 }) {
  static get instance(): FristRechargeData {
    return single(FristRechargeData);
  }

  override funcIds = [Functions.firstRecharge];
  override shopIds = [Halls.firstRecharge];

  private get record() {
    return ActivityData.instance.actList[Halls.firstRecharge];
  }

  getShopList(tier: number): ShopVo[] {
    return ShopDefinition.instance.getShopBuyType1(Halls.firstRecharge, tier + 1);
  }

  /** The number of days for which the tier has gifts by now. It is -1 if the player has never bought a tier. */
  getNowDay(tier: number): number | undefined {
    return this.record?.shopListMap ? this.record.groupTimeMap?.[tier + 1] : -1;
  }

  getShopState(goods: number): number | undefined {
    const { shopListMap, groupTimeMap } = this.record ?? {};
    if (!shopListMap) return EnumShopState.none;
    // The ids of a tier's goods follow the days, and objects always sort keys that are numbers.
    const day = (Object.keys(shopListMap).indexOf(String(goods)) % GIFT_DAYS) + 1;
    const reached = groupTimeMap?.[ShopDefinition.instance.getVo(goods).group];
    return reached !== undefined && day > reached ? EnumShopState.none : shopListMap[goods];
  }

  /** The gifts of a tier that the player can claim. */
  getDrawableIds(tier: number): number[] {
    const { shopListMap, groupTimeMap } = this.record ?? {};
    const reached = groupTimeMap?.[tier + 1] ?? 0;
    return this.getShopList(tier)
      .slice(0, Math.max(0, reached))
      .flatMap(({ id }) => (shopListMap?.[id] === EnumShopState.can ? [id] : []));
  }

  getNote(tier: number): boolean {
    return this.getShopList(tier).some(({ id }) => this.getShopState(id) === EnumShopState.can);
  }
  getOver(tier: number): boolean {
    return this.getShopList(tier).every(({ id }) => this.getShopState(id) === EnumShopState.hav);
  }
  override getNoteAll(): boolean {
    return TIERS.some((tier) => this.getNote(tier));
  }
  /** Whether the player can still buy or claim something. */
  override getBolAll(): boolean {
    return super.getBolAll() && !TIERS.every((tier) => this.getOver(tier));
  }
}
