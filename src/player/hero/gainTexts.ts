import { getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { AutoUtil } from '../../core/util/AutoUtil';
import { Fighter } from '../strength';
import type { HeroVo } from './HeroVo';

/** The end of the keys of gains that are percentages. */
const PERCENT = /_percent$/;

/** What gains such as "[att_percent:270]" add to the hero's present values: " 攻击+126 生命+1237". */
export function addedText(effect: string, hero: HeroVo): string {
  const added = new Fighter(hero).addedBy(effect);
  return getAttributesArray(effect)
    .map(
      ([key]) =>
        ` ${AttributeDefinition.instance.getName(key)}+${AutoUtil.getNumberStr(added[key.replace(PERCENT, '')] ?? 0)}`,
    )
    .join('');
}

/**
 * What a talent or a star soul adds to a hero, such as " 攻击+5%(+126)". A percentage is a share of what the hero has
 * without other percentages, so the text also tells how much that is now.
 */
export function gainsText(effect: string, hero: HeroVo): string {
  const added = new Fighter(hero).addedBy(effect);
  return getAttributesArray(effect)
    .map(([key, value]) => {
      const more = PERCENT.test(key) && added[key.replace(PERCENT, '')];
      return ` ${AttributeDefinition.instance.getName(key)}+${value / 100}%${more ? `(+${AutoUtil.getNumberStr(more)})` : ''}`;
    })
    .join('');
}
