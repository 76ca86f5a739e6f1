import { ActivityData } from '../../activity/hub/ActivityData';
import { Halls } from '../../config/halls';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { EnumShopState } from '../ShopData';
import { ShopDefinition, type ShopVo } from '../tables';
import { FIRST_TIER } from './rules';

/** The privileges that are bought tier by tier. */
export class BtVipData extends Data.with({ update: 0 }) {
  static get instance(): BtVipData {
    return single(BtVipData);
  }

  override shopIds = [Halls.privileges];
  /** For each of the goods the tuning value that says what comes at once. */
  readonly goodsId2Config: Record<number, number> = Object.fromEntries(
    Tuning.tierGifts.map((gift, tier) => [FIRST_TIER + tier, gift]),
  );
  private goods?: ShopVo[];

  /** The table is large, and signing in needs none of it. */
  get shop1024Goods(): ShopVo[] {
    this.goods ??= ShopDefinition.instance.getShopBuyType(Halls.privileges);
    return this.goods;
  }

  private get record() {
    return ActivityData.instance.actList[Halls.privileges];
  }

  /** The player's tier, from 1; 0 before the first is bought. */
  get tqLevel(): number {
    return this.record?.group ? this.record.group - 1 : 0;
  }

  /** State of a reward. `kind` 0: what comes at once; 1: what comes every day; -1: either. */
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

  /** What the player has recharged in all opens shops, level by level. */
  getGmVipLv(): number {
    return ActivityData.instance.actList[Halls.privilegeShop]?.level ?? 0;
  }
}
