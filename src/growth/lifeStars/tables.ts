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

/** A life star: its row, with the server's fields laid over it where the player has one. */
export class LifeStarVo
  extends record({
    itemId: from('id', num),
    name: text,
    intro: text,
    /** The star itself is the animation of this name and "_1". */
    pic: text,
    quality: num,
    /** A hero wears one star of each kind at most. */
    type: num,
    /** Gains of each level. */
    effect: text,
  })
  implements IItemDisplay
{
  num = 0;
  /** The star's own number. */
  id = 0;
  lv = 1;
  /** The hero who wears it, and where, 1 to 6; 0: none. */
  belongPid = 0;
  position = 0;

  getEffetAll(): Attribute[] {
    return getAttributesArray(this.effect).reduce<Attribute[]>(
      (list, [key, value]) => addAtt(list, [key, value * this.lv]),
      [],
    );
  }
  /** Unlike other powers this one isn't rounded. */
  getZdl(): number {
    return powerOf(this.getEffetAll());
  }

  /** The stardust that is left of the star when it breaks: its worth, and all that has gone into its levels. */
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

/** What their levels take. */
export class LifeStarLvDefinition extends keyedRows('wf_star_level', LifeStarLvVo, 'level', 'quality') {
  static get instance(): LifeStarLvDefinition {
    return single(LifeStarLvDefinition);
  }

  /** Stardust from this level to the next; nothing at the last one. */
  gerExp(quality: number, level: number): number | undefined {
    const { price } = starRules.level(level, quality);
    return price ? countOf(price) : undefined;
  }
}

export const starRules = starRulesBy((level, quality) => LifeStarLvDefinition.instance.find(level, quality));
