import { getLanguage } from '../../core/text/LanguageManager';
import { ServerClock } from '../../core/time/ServerClock';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopDefinition } from '../../shop/tables';
import { GroupedSale, isAffordable, SalePanel, SaleRow } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { ActivityData } from '../hub/ActivityData';

// Sales for gold that last some days.

/** Something on sale can be paid now. */
export const canBuy = (hall: number): boolean => (ShopData.instance.shopLists[hall] ?? []).some(isAffordable);

/** One of a few offers is looked at closely, with the others in reach. */
export class PickedSale extends GroupedSale {
  protected nameOf = (group: number) => ShopDefinition.instance.getShopBuyType1(this.hall, group)[0]?.name ?? '';
}

const DAY = 24 * 60 * 60 * 1000;

/** Each day has its own goods; those of later days can be looked at, not bought. */
class DayRow extends SaleRow {
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    const isEarly = goods.group > dayOfSale(goods.shop_id);
    return isEarly ? { ...usual, state: 'closed', deed: 1004612 } : usual;
  }
}

/** The day that an event has reached, from 1 on; it lasts a week. */
export function dayOfSale(hall: number): number {
  const { endTime = 0 } = ActivityData.instance.actList[hall] ?? {};
  return Math.max(1, 8 - Math.ceil((endTime - ServerClock.instance.mvcTime) / DAY));
}

export class DaySale extends GroupedSale {
  protected override picture = 'bonus';
  protected override row = DayRow;
  protected nameOf = (day: number) => getLanguage(1004622, day);
  protected override first = () => dayOfSale(this.hall);
}

/** For those who have come far enough. */
class LevelRow extends SaleRow {
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    const isLow = RoleData.instance.level < goods.group;
    return isLow ? { ...usual, state: 'closed', deed: getLanguage(1004860, goods.group) } : usual;
  }
}
export class LevelSale extends SalePanel {
  protected override picture = 'levelPacks';
  protected override row = LevelRow;
}

/** Points come with the packs of the same days. */
export class PointsSale extends SalePanel {
  protected override picture = 'exchange';
}
