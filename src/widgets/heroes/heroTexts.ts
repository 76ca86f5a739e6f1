import { SkillDefinition } from '../../battle/tables';
import { getAttributesArray } from '../../config/formats/attributes';
import { RATES, type ValueKey, valueNames } from '../../config/growth';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getReplaceString } from '../../core/text/LanguageManager';
import type { UnitVo } from '../../player/hero/UnitVo';

// Texts about heroes, for several popups.

type Told = { readonly [F in (typeof valueNames)[ValueKey]]?: number };
/** The values of a hero other than attack, defences and health, with their keys. */
export const ratesOf = (hero: Told): [key: string, value: number][] =>
  RATES.map((key) => [key, hero[valueNames[key]] ?? 0]);

/**
 * The values of a hero or monster, such as "攻击：120". For heroes whom the player doesn't have, they come from the table.
 */
export function heroValues(unit: UnitVo & Told): string[] {
  const values: [key: string, value: number][] = [
    ['att', unit.atk || unit.att],
    ['def', unit.def],
    ['m_def', unit.mdef || unit.m_def],
    ['hp', unit.hp],
    ...ratesOf(unit),
  ];
  return values.map(([key, value]) => AttributeDefinition.instance.getNameAtt1(key, value ?? 0));
}

/** What a talent or a star soul adds to a hero, such as " 攻击+5% 生命+3%". */
export const gainsText = (effect: string): string =>
  getAttributesArray(effect)
    .map(([key, value]) => ` ${AttributeDefinition.instance.getName(key)}+${value / 100}%`)
    .join('');

/** The name and the text of a skill. `bonus` adds to its damage, in hundredths of a percent. */
export function skillOf(skillId: number, bonus = 0): { name: string; text: string } {
  const { name, intro, act_percent } = SkillDefinition.instance.getVo(skillId);
  if (!name) return { name: '', text: '' };
  const damage = Number(act_percent.split(';')[0]) + bonus;
  return { name, text: getReplaceString(intro, Math.floor(damage / 100)) };
}

/** The name and the text of a skill in one line. */
export function skillText(skillId: number, bonus = 0): string {
  const { name, text } = skillOf(skillId, bonus);
  return name && `${name}：${text}`;
}
