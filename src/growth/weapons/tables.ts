import { type Attribute, addAtt, addPercent, getAttributesArray, withValues } from '../../config/formats/attributes';
import type { Cost } from '../../config/growth';
import { tuned } from '../../config/loading/ConfigDefinition';
import { keyedRows, num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { Tuning } from '../../config/tuning';
import { single } from '../../engine/single';
import { type Track, weaponCostsBy } from './rules';

export const mostStars = (): number => tuned(Tuning.weaponStars);

/** Where a weapon has its levels. */
export const levelNames = { enhance: 'enhanceInfo', refine: 'refiningInfo', star: 'starLv' } as const;

/** A divine weapon. Its state writes what the server tells onto the stored row; before that the levels are absent. */
export class ShenBingVo extends withValues(
  record({
    id: num,
    name: text,
    quality: num,
    /** The item that calls the weapon, and how many of it. Stars take the same one. */
    activation: text,
    getintro: text,
    /** Picture, and the clip that shows the weapon itself. */
    pic: text,
    effect: text,
    special_effect: text,
    /** Where to get it, like the `guide` of items. */
    getform: text,
    sort: num,
  }),
) {
  /** 1: the player has it. */
  activeSet?: number;
  /** Enhancing, refining and stars. */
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

  /** What the next level takes, or that after another one. */
  costOf(track: Track, level = this[levelNames[track]] ?? 1): Cost {
    return weaponCosts(this, track, level);
  }
  /** What a level brings to this one, and takes. */
  levelVo(level = 0): ArmsLevelVo | undefined {
    return ArmsLevelDefinition.instance.find(level, this.quality);
  }
}

export class ShenBingDefinition extends table('wf_arms', ShenBingVo, 'id') {
  static get instance(): ShenBingDefinition {
    return single(ShenBingDefinition);
  }

  /** The stored rows, in the order in which they are shown. */
  getShenBing(): ShenBingVo[] {
    return this.rows.sort((a, b) => a.sort - b.sort);
  }
}

/** What a level brings and takes, for each of the three ways in which weapons grow. */
export class ArmsLevelVo extends record({
  id: num,
  level: num,
  quality: num,
  /** Gains are those of all levels so far, costs those of this one. */
  str_effect: text,
  str_consume: text,
  /** Percentages in hundredths. */
  ref_effect: text,
  ref_consume: text,
  /** How many of the items it takes to call the weapon. */
  star_consume: num,
  star_effect: text,
  /** 1 at the last level of refining. */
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
