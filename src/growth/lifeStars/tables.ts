import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { entriesOf } from '../../config/formats/entries';
import { stepsTo } from '../../config/growth';
import { from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { LianLuDefinition } from '../forge/tables';
import { starRulesBy } from './rules';

/** The count of a price's first entry. */
const countOf = (price: string | undefined): number => Number(entriesOf(price)[0]?.[2] ?? 0);

/**
 * A life star. If the player has it, its level and its wearer come from the server, and everything else from its row.
 */
export class LifeStarVo
  extends record({
    itemId: from('id', num),
    name: text,
    intro: text,
    /** The name of the picture. With "_1" it is the name of the star's animation. */
    pic: text,
    quality: num,
    /** A hero wears at most one star of each kind. */
    type: num,
    /** What each level adds. */
    effect: text,
  })
  implements IItemDisplay
{
  num = 0;
  /** The star's own number. */
  id = 0;
  lv = 1;
  /** The hero who wears the star, and the slot, 1 to 6. Both are 0 if no hero wears it. */
  belongPid = 0;
  position = 0;

  getEffetAll(): Attribute[] {
    return getAttributesArray(this.effect).reduce<Attribute[]>(
      (list, [key, value]) => addAtt(list, [key, value * this.lv]),
      [],
    );
  }
  /** The power of the star. Unlike that of other things, it isn't rounded. */
  getZdl(): number {
    return powerOf(this.getEffetAll());
  }

  /** The stardust that the star becomes when it is broken. It includes all stardust that its levels have cost. */
  getDustCount(): number {
    let dust = countOf(LianLuDefinition.instance.getVo('star', this.quality).reward);
    for (let level = 1; level < stepsTo(this.lv); level++)
      dust += LifeStarLvDefinition.instance.gerExp(this.quality, level) ?? 0;
    return dust;
  }
}

export class LifeStarDefinition extends table('wf_star', LifeStarVo, 'itemId') {
  static get instance(): LifeStarDefinition {
    return single(LifeStarDefinition);
  }
}

export class LifeStarLvVo extends record({ quality: num, level: num, str_consume: text }) {}

/** What the levels of stars cost. */
export class LifeStarLvDefinition extends keyedRows('wf_star_level', LifeStarLvVo, 'level', 'quality') {
  static get instance(): LifeStarLvDefinition {
    return single(LifeStarLvDefinition);
  }

  /** Stardust that the next level costs. Undefined at the last level. */
  gerExp(quality: number, level: number): number | undefined {
    const { price } = starRules.level(level, quality);
    return price ? countOf(price) : undefined;
  }
}

const starRules = starRulesBy((level, quality) => LifeStarLvDefinition.instance.find(level, quality));
