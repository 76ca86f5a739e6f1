import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { Main } from '../../core/startup/Main';
import { type Sign, signOf } from '../../core/ui/places';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';

export const packsOf = (hall: number): ShopVo[] => ShopDefinition.instance.getShopBuyType(hall);
export const isOn = (hall: number): boolean => ActivityData.instance.getLastTime(hall) > 0;

/** Whether the player still has to look at the pack with gifts today. */
export class RedEquipData extends Data.with({ isTrue: false }) {
  static get instance(): RedEquipData {
    return single(RedEquipData);
  }
}

/** The first pack has an icon until it is bought. Then the second pack has one. */
export const signOfGear = (place: 0 | 1): Sign => {
  const [first, second] = packsOf(Halls.redGear).map(markOf);
  return signOf(Main.showGold && isOn(Halls.redGear) && (place ? first > 0 && !second : !first));
};

export const gearTime = (): number => ActivityData.instance.getLastTime(Halls.redGear) / SECOND;
export const signOfGifts = (): Sign =>
  signOf(
    isOn(Halls.gearPacks) && packsOf(Halls.gearPacks).some((pack) => markOf(pack) !== GoodsMarks.claimed),
    RedEquipData.instance.isTrue,
  );
