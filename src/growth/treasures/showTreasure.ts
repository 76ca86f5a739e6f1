/*
 * Shows a treasure as its row describes it: the attributes come from `effect` alone, without
 * levels of enhancing or refining, and the skill is that of stage 1, or undefined if no row
 * matches.
 */
import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { ShowRewardPanel1 } from '../../widgets/dialogs/ShowRewardPanel1';
import { BaoWuSkillDefinition, type BaoWuVo } from './tables';

export function showTreasure(treasure: BaoWuVo): void {
  const { quality, skill_type, effect } = treasure;
  ShowRewardPanel1.instance.show({
    title: 1005108 /* 宝物详情 */,
    record: treasure,
    stand: { y: 218, scale: 0.8 },
    attributes: getAttributesArray(effect).reduce<Attribute[]>(addAtt, []),
    skill: BaoWuSkillDefinition.instance.find(1, skill_type, quality)?.skill_intro,
  });
}
