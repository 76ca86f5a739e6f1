import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { ShengShLvDefinition, type ShengShSkillVo } from './tables';

// Beasts are numbered from 1.

const clips = ['qinglong', 'baihu', 'zhuque', 'xuanwu'];
const FIRST_NAME = 1004041 /* 潮龙 */;

export const beastName = (beast: number): string => getLanguage(FIRST_NAME + beast - 1);
/** The figure of a beast. */
export const clipOf = (beast: number): string => clips[beast - 1];
/** The picture of a beast's face, or the one for a beast that isn't open yet. */
export const faceOf = (beast: number, isOpen = true): string => `${clipOf(beast)}${isOpen ? 1 : 2}_png`;

/** What a book gives, such as "攻击：120". */
export const skillGain = ({ effect }: ShengShSkillVo): string => AttributeDefinition.instance.getNameAttStr(effect);

/** How hard a beast's own skill strikes at a level, and how strong the effect is that it leaves. */
export function percentsOf({ skill_id }: ShengShSkillVo, level: number): string[] {
  const { act_percent = '', buff_percent = '' } = ShengShLvDefinition.instance.find(skill_id, level) ?? {};
  return [act_percent, buff_percent].map((percent) => (percent ? `${Number(percent) / 100}%` : ''));
}
/** The picture of a beast's own skill, or the one for a beast that isn't open yet. */
export const skillPicture = ({ hit_eff }: ShengShSkillVo, isOpen = true): string => `${hit_eff}${isOpen ? 1 : 2}_png`;
