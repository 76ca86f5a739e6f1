import { ChinaHdData } from '../../activity/festival/ChinaHdData';
import { SummerHdData } from '../../activity/festival/SummerHdData';
import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { Codes, shortages } from '../../core/text/codes';
import { CountryData } from '../../country/CountryData';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { ShenChongVo } from '../../growth/pets/tables';
import { BaoWuData } from '../../growth/treasures/BaoWuData';
import { BaoWuVo } from '../../growth/treasures/tables';
import { BagData } from '../../player/bag/BagData';
import { EquipData } from '../../player/equip/EquipData';
import { EquipVo } from '../../player/equip/tables';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';

/** Resources that the player record doesn't keep under their own name, by coding. */
const elsewhere: Record<string, () => number> = {
  hd_gold1: () => ChinaHdData.instance.hd_gold1,
  contry_exp: () => CountryData.instance.exp,
  honour: () => CountryData.instance.totalHonour,
  devote: () => CountryData.instance.devote,
  work: () => CountryData.instance.work,
  medicine: () => CountryData.instance.medicineExp,
  fish: () => CountryData.instance.fishExp,
  wood: () => CountryData.instance.woodExp,
  ploy_res: () => ShopData.instance.value || ShopData.instance.ploy_res1,
};

/** How much of an item the player has. */
export function ownedOf(item: object): number {
  if (item instanceof GoodsVo) {
    const { coding } = item;
    const data = [SummerHdData.instance, RoleData.instance].find((one) => coding in one) as
      | Record<string, any>
      | undefined;
    return elsewhere[coding]?.() ?? (Number(data?.[coding]) || 0);
  }
  // Pets are counted by their own numbers, and what their records hold may be a price.
  if (item instanceof ShenChongVo) return ShenChongData.instance.getCount(item.itemId);
  if (item instanceof EquipVo) return EquipData.instance.getEquipNum(item.itemId);
  if (item instanceof BaoWuVo) return BaoWuData.instance.getbaowuNum(item.baowuId);
  const { itemId = 0 } = item as { itemId?: number };
  return item instanceof DebrisVo ? BagData.instance.getDebrisCount(itemId) : BagData.instance.getCount(itemId);
}

/** Whether the player has what something costs. */
export const affords = (cost: IItemDisplay | undefined): boolean => !!cost && ownedOf(cost) >= cost.num;

/** Message for too little of an item. */
export const shortageOf = (item: object): number =>
  (item instanceof GoodsVo ? shortages[item.coding] : undefined) ?? Codes.short;
