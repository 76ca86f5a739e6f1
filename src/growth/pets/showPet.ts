import { getAttributesArray } from '../../config/formats/attributes';
import { ShowRewardPanel1 } from '../../widgets/dialogs/ShowRewardPanel1';
import { ShenChongData } from './ShenChongData';
import { ShenChongLvDefinition, type ShenChongVo } from './tables';

/** Shows a pet, with the values that it has at the highest level of its grade. */
export function showPet(pet: ShenChongVo): void {
  const { quality } = pet;
  const level = ShenChongData.instance.getLv(1, quality);
  ShowRewardPanel1.instance.show({
    title: 1005736 /* 灵宠详情 */,
    record: pet,
    stand: { y: 318, scale: 0.5 },
    attributes: getAttributesArray(ShenChongLvDefinition.instance.getVo(level, quality).effect),
  });
}
