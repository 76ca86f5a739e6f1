import { ActivityData } from '../../activity/hub/ActivityData';
import { Halls } from '../../config/halls';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { EnumShopState } from '../ShopData';
import { ShopDefinition, type ShopVo } from '../tables';
import { FIRST_TIER } from './rules';

/** Privileges that the player buys tier by tier. */
export class BtVipData extends Data.with({ update: 0 }) {
  static get instance(): BtVipData {
    return single(BtVipData);
  }

  override shopIds = [Halls.privileges];
  /** For each tier, the tuning value with the reward that comes at once. */
  readonly goodsId2Config: Record<number, number> = Object.fromEntries(
    Tuning.tierGifts.map((gift, tier) => [FIRST_TIER + tier, gift]),
  );
  private goods?: ShopVo[];

  /** The goods are read when they are needed first: the table is large, and the login can do without it. */
  get shop1024Goods(): ShopVo[] {
    this.goods ??= ShopDefinition.instance.getShopBuyType(Halls.privileges);
    return this.goods;
  }

  private get record() {
    return ActivityData.instance.actList[Halls.privileges];
  }

  /** The player's highest tier, from 1, or 0 if there is none. */
  get tqLevel(): number {
    return this.record?.group ? this.record.group - 1 : 0;
  }

  /**
   * The state of a tier's rewards. `kind` is 0 for the reward that comes at once, 1 for the daily one, and -1 for both.
   */
  getRewardState(index: number, kind = -1): number {
    const { id } = this.shop1024Goods[index];
    const { buyShopListId = [], gameconfigAwards = [], dayAwards = [] } = this.record ?? {};
    if (!buyShopListId.includes(id)) return EnumShopState.none;
    const waits = (kind !== 1 && !gameconfigAwards.includes(id)) || (kind !== 0 && !dayAwards.includes(id));
    return waits ? EnumShopState.can : EnumShopState.hav;
  }
  override getNoteByIdx(index: number): boolean {
    return this.getShopBol(Halls.privileges) && this.getRewardState(index) === EnumShopState.can;
  }
  override getNoteAll(): boolean {
    return this.shop1024Goods.some((_, index) => this.getNoteByIdx(index));
  }

  /** The level of the shop for gold. It rises with the sum that the player has recharged. */
  getGmVipLv(): number {
    return ActivityData.instance.actList[Halls.privilegeShop]?.level ?? 0;
  }
}
