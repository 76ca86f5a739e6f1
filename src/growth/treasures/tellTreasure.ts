/*
 * Shows a treasure in the reward dialog with the attributes of its `effect`, summed by addAtt, and
 * the skill of stage 1.
 */
import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { ShowRewardPanel1 } from '../../widgets/dialogs/ShowRewardPanel1';
import { BaoWuSkillDefinition, type BaoWuVo } from './tables';

/** Treasures have skills from this grade on. */
const SKILLED = 4;

export function tellTreasure(treasure: BaoWuVo): void {
  const { quality, skill_type, effect } = treasure;
  // Both conditions must hold before a skill is looked up: a treasure of grade 5 with skill_type 0
  // skips the table.
  const hasSkill = quality >= SKILLED && skill_type > 0;
  ShowRewardPanel1.instance.show({
    title: 1005108 /* 宝物详情 */,
    record: treasure,
    stand: { y: 218, scale: 0.8 },
    attributes: getAttributesArray(effect).reduce<Attribute[]>(addAtt, []),
    skill: hasSkill ? BaoWuSkillDefinition.instance.getVo(1, skill_type, quality).skill_intro : '',
  });
}
