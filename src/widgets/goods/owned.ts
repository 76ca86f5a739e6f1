import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { askFeatures, fromFeatures } from '../../core/feature';
import type { IItemDisplay } from '../../core/hooks';
import { Codes, shortages } from '../../core/text/codes';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';

export function ownedOf(item: object): number {
  if (item instanceof GoodsVo) return heldOf(item.coding);
  const { itemId = 0 } = item as { itemId?: number };
  if (item instanceof DebrisVo) return BagData.instance.getDebrisCount(itemId);
  // For most items the bag knows the amount. Only other things need a question to the features.
  const count = item instanceof ItemVo ? undefined : askFeatures('countOf', item);
  return count ?? BagData.instance.getCount(itemId);
}

function heldOf(coding: string): number {
  const held = fromFeatures('held', coding) ?? (() => (RoleData.instance as Record<string, any>)[coding]);
  return Number(held()) || 0;
}

/** Whether the player has what something costs. */
export const affords = (cost: IItemDisplay | undefined): boolean => !!cost && ownedOf(cost) >= cost.num;

/** Id of the message that the player has too little of an item. */
export const shortageOf = (item: object): number =>
  (item instanceof GoodsVo ? shortages[item.coding] : undefined) ?? Codes.short;
