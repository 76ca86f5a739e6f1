/*
 * Answers how much the player has of an item, by asking the store that keeps it. Resources are
 * looked up by their `coding`, first in the table of exceptions and then as a property of the data
 * singletons, while other items are counted in the bag by id.
 */
import { SummerHdData } from '../activity/festival/SummerHdData';
import { DebrisVo } from '../config/tables/DebrisDefinition';
import { GoodsVo } from '../config/tables/GoodsDefinition';
import { CountryData } from '../country/CountryData';
import { BagData } from '../player/bag/BagData';
import { RoleData } from '../player/RoleData';
import { ShopData } from '../shop/ShopData';

/** Resources that the player record doesn't keep under their own name, by coding. */
const elsewhere: Record<string, () => number> = {
  // These are functions so that each lookup reads the present amount.
  contry_exp: () => CountryData.instance.exp,
  honour: () => CountryData.instance.totalHonour,
  devote: () => CountryData.instance.devote,
  work: () => CountryData.instance.work,
  medicine: () => CountryData.instance.medicineExp,
  fish: () => CountryData.instance.fishExp,
  wood: () => CountryData.instance.woodExp,
  // A `value` of 0 also falls through to `ploy_res1`.
  ploy_res: () => ShopData.instance.value || ShopData.instance.ploy_res1,
};

/** How much of an item the player has. */
export function ownedOf(item: object): number {
  if (item instanceof GoodsVo) {
    const { coding } = item;
    // The order matters: a `coding` that both have is read from the first.
    const data = [SummerHdData.instance, RoleData.instance].find((one) => coding in one) as
      | Record<string, any>
      | undefined;
    // `??` keeps a 0 from the table. Otherwise text such as "12" becomes 12, and a missing or
    // unreadable amount 0.
    return elsewhere[coding]?.() ?? (Number(data?.[coding]) || 0);
  }
  const { itemId = 0 } = item as { itemId?: number };
  return item instanceof DebrisVo ? BagData.instance.getDebrisCount(itemId) : BagData.instance.getCount(itemId);
}
