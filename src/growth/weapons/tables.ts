import { type Attribute, addAtt, addPercent, getAttributesArray, withValues } from '../../config/formats/attributes';
import type { Cost } from '../../config/growth';
import { tuned } from '../../config/loading/ConfigDefinition';
import { keyedRows, num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { Tuning } from '../../config/tuning';
import { single } from '../../engine/single';
import { type Track, weaponCostsBy } from './rules';

export const mostStars = (): number => tuned(Tuning.weaponStars);

/** The field for the level in each way of growth. */
export const levelNames = { enhance: 'enhanceInfo', refine: 'refiningInfo', star: 'starLv' } as const;

/**
 * A divine weapon. `ShenBingData` writes the levels from the server into the rows of the table. Until then they are
 * undefined.
 */
export class ShenBingVo extends withValues(
  record({
    id: num,
    name: text,
    quality: num,
    /** The item that wakes the weapon, and how many of it are needed. Stars cost the same item. */
    activation: text,
    getintro: text,
    /** The name of the picture, and of the clip that shows the weapon. */
    pic: text,
    effect: text,
    special_effect: text,
    /** The functions where players get the weapon, like the `guide` of items. */
    getform: text,
    sort: num,
  }),
) {
  /** 1 if the weapon is awake. */
  activeSet?: number;
  /** The levels of enhancing, refining and stars. */
  enhanceInfo?: number;
  refiningInfo?: number;
  starLv?: number;

  getAttributes(): Attribute[] {
    const list = [...getAttributesArray(this.effect).slice(0, 4), ...getAttributesArray(this.special_effect)];
    const enhanced = this.levelVo(this.enhanceInfo);
    if (enhanced) {
      const gains = [enhanced.str_effect, this.levelVo(this.starLv)?.star_effect].flatMap(getAttributesArray);
      for (const pair of gains) addAtt(list, pair);
      for (const [key, value] of getAttributesArray(this.levelVo(this.refiningInfo)?.ref_effect))
        addPercent(list, [key, value / 10000]);
    }
    return list.filter(([, value]) => value > 0);
  }
  getZdl(): number {
    return Math.floor(powerOf(this.getAttributes()));
  }

  /** What the next level costs. */
  costOf(track: Track): Cost {
    return weaponCosts(this, track, this[levelNames[track]] ?? 1);
  }
  /** The row of a level for this weapon's grade. */
  levelVo(level = 0): ArmsLevelVo | undefined {
    return ArmsLevelDefinition.instance.find(level, this.quality);
  }
}

export class ShenBingDefinition extends table('wf_arms', ShenBingVo, 'id') {
  static get instance(): ShenBingDefinition {
    return single(ShenBingDefinition);
  }

  /** All rows, in the order in which windows show them. */
  getShenBing(): ShenBingVo[] {
    return this.rows.sort((a, b) => a.sort - b.sort);
  }
}

/** What a level gives and costs, in each of the three ways of growth. */
export class ArmsLevelVo extends record({
  id: num,
  level: num,
  quality: num,
  /** Gains are the sum up to this level. Costs are those of this level alone. */
  str_effect: text,
  str_consume: text,
  /** Percentages, in hundredths of a percent. */
  ref_effect: text,
  ref_consume: text,
  /** How many items the star costs. They are of the kind that wakes the weapon. */
  star_consume: num,
  star_effect: text,
  /** 1 if this is the last level of refining. */
  ref_max: num,
}) {}

class ArmsLevelDefinition extends keyedRows('wf_arms_level', ArmsLevelVo, 'level', 'quality') {
  static get instance(): ArmsLevelDefinition {
    return single(ArmsLevelDefinition);
  }
}

const weaponCosts = weaponCostsBy({
  levels: (level, quality) => ArmsLevelDefinition.instance.find(level, quality),
  mostStars,
});
