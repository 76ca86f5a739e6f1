import { SkillDefinition } from '../../battle/tables';
import { getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import type { HeroVo } from '../../player/hero/HeroVo';

// What sheets and reveals tell of a hero.

const rates = {
  hit: 'hitRate',
  miss: 'missRate',
  crt: 'crtRate',
  ant: 'antiRate',
  att_add: 'ampRate',
  att_res: 'drRate',
  skill_add: 'skillAddRate',
  skill_res: 'skillResRate',
  fury_base: 'fury',
} as const;
type Rated = { readonly [F in (typeof rates)[keyof typeof rates]]?: number };
/** What a hero has besides attack, defences and health, by the names of attributes. */
export const ratesOf = (hero: Rated): [key: string, value: number][] =>
  Object.entries(rates).map(([key, field]) => [key, hero[field] ?? 0]);

/** Every value of a hero, as "攻击：120". A hero that nobody owns yet has those of the table. */
export function heroValues(hero: HeroVo): string[] {
  const values: [key: string, value: number][] = [
    ['att', hero.atk > 0 ? hero.atk : hero.att],
    ['def', hero.def],
    ['m_def', hero.mdef > 0 ? hero.mdef : hero.m_def],
    ['hp', hero.hp],
    ...ratesOf(hero),
  ];
  return values.map(([key, value]) => AttributeDefinition.instance.getNameAtt1(key, value ?? 0));
}

/** A skill's name, and what it does. The bonus raises its damage, in hundredths of a percent. */
export function skillOf(skillId: number, bonus = 0): { name: string; text: string } {
  const { name, intro, act_percent } = SkillDefinition.instance.getVo(skillId);
  if (!name) return { name: '', text: '' };
  const damage = Number(act_percent.split(';')[0]) + bonus;
  return { name, text: getReplaceString(intro, Math.floor(damage / 100)) };
}

/** Both in one line. */
export function skillText(skillId: number, bonus = 0): string {
  const { name, text } = skillOf(skillId, bonus);
  return name && `${name}：${text}`;
}

/** What a talent or a soul adds to a hero: " 攻击+5% 生命+5% ". */
export const gainsText = (effect: string): string =>
  getAttributesArray(effect)
    .map(([key, value]) => ` ${AttributeDefinition.instance.getName(key)}+${value / 100}%`)
    .join('');

/** Whom a step takes, for the question before it: "石墩2位、小满(3阶)1位". */
export function takenText(heroes: readonly HeroVo[]): string {
  const counts = new Map<string, number>();
  for (const { name, level, stages } of heroes) {
    const grown = [level > 1 && `${level}级`, stages > 0 && getLanguage(1001130 /* {0}阶 */, stages)].filter(Boolean);
    const who = grown.length ? `${name}(${grown.join('')})` : name;
    counts.set(who, (counts.get(who) ?? 0) + 1);
  }
  return [...counts].map(([who, count]) => getLanguage(1008712 /* {0}{1}位 */, who, count)).join('、');
}
