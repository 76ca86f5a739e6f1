import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { tuned } from '../../config/loading/ConfigDefinition';
import { copyOf, from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { Tuning } from '../../config/tuning';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';
import { LEVELS_OF_STAGE, treasureRulesBy } from './rules';

/** A treasure: its row, with the server's fields laid over it where the player has one. */
export class BaoWuVo
  extends record({
    baowuId: from('id', num),
    name: text,
    intro: text,
    quality: num,
    /** A hero wears one treasure of each kind at most. */
    type: num,
    /** Picture, and the clip that shows the treasure itself. */
    pic: text,
    /** Kind of its skill; 0 for none. */
    skill_type: num,
    effect: text,
  })
  implements IItemDisplay
{
  num = 0;
  /** The treasure's own number. */
  id = 0;
  /** The hero who wears it, and where, 1 to 4; 0: none. */
  belongPid = 0;
  position = 0;
  /** Enhancing and refining. */
  enhanceLv = 0;
  castLv = 0;

  /** What it gives: by itself, and by all its levels. */
  getAttributes(): Attribute[] {
    return addAll([getAttributesArray(this.effect), this.getEnhanced(), this.getRefined()]);
  }
  getEnhanced(): Attribute[] {
    return manifold(BaoWuLvDefinition.instance.find(this.quality)?.effect, this.enhanceLv);
  }
  getRefined(): Attribute[] {
    return manifold(BaoWuZhLDefinition.instance.find(this.quality)?.effect, this.castLv);
  }

  /** The treasure's skill in words; undefined before the level that brings one, and for treasures of low grades. */
  getSkill(): string | undefined {
    return treasureRules.skill(this, this)?.skill_intro;
  }

  getZdl(): number {
    return Math.floor(powerOf(this.getAttributes().filter(([, value]) => value > 0)));
  }

  /** "2阶3级": ten levels of enhancing are a stage. */
  getStage(): string {
    // “{0}阶{1}级”
    return getLanguage(1005101, Math.floor(this.enhanceLv / LEVELS_OF_STAGE), this.enhanceLv % LEVELS_OF_STAGE);
  }
}

/** The sums of several lists. */
export const addAll = (lists: Attribute[][]): Attribute[] => lists.flat().reduce<Attribute[]>(addAtt, []);

const manifold = (effect: string | undefined, times: number): Attribute[] =>
  getAttributesArray(effect).map(([key, value]) => [key, value * times]);

/** The last levels of enhancing and refining. */
export const lastLevels = (): { enhanceLv: number; castLv: number } => {
  return { enhanceLv: tuned(Tuning.lastTreasureLevel), castLv: tuned(Tuning.lastTreasureRefining) };
};

export const treasureRules = treasureRulesBy({
  enhancing: (quality) => BaoWuLvDefinition.instance.find(quality),
  refining: (quality) => BaoWuZhLDefinition.instance.find(quality),
  skills: (level, type, quality) => BaoWuSkillDefinition.instance.find(level, type, quality),
  lastLevels,
});

export class BaoWuDefinition extends keyedRows('treasure', BaoWuVo, 'baowuId') {
  static get instance(): BaoWuDefinition {
    return single(BaoWuDefinition);
  }

  /** A copy that belongs to the caller. */
  getVo1(id: number | string): BaoWuVo {
    return copyOf(BaoWuVo, this.find(id));
  }
  getList(type: number): BaoWuVo[] {
    return this.rows.filter((treasure) => treasure.type === type);
  }
  /** All grades, from the lowest up. */
  getList1(): number[] {
    return [...new Set(this.rows.map(({ quality }) => quality))].sort((a, b) => a - b);
  }
}

export class BaoWuLvVo extends record({
  baowuId: from('id', num),
  quality: num,
  /** Price of a step within ten levels, multiplied by the level. */
  level_cost: text,
  /** Price of every tenth step, multiplied by the number of tens. */
  stage_cost: text,
  effect: text,
}) {}

/** Enhancing. */
export class BaoWuLvDefinition extends table('treasure_level', BaoWuLvVo, 'quality') {
  static get instance(): BaoWuLvDefinition {
    return single(BaoWuLvDefinition);
  }
}

/** `cost` is paid as many times as the level has after the step. */
export class BaoWuZhLVo extends record({ baowuId: from('id', num), quality: num, cost: text, effect: text }) {}

/** Refining. */
export class BaoWuZhLDefinition extends table('treasure_refine', BaoWuZhLVo, 'quality') {
  static get instance(): BaoWuZhLDefinition {
    return single(BaoWuZhLDefinition);
  }
}

export class BaoWuSkillVo extends record({
  skillId: from('id', num),
  /** Stage of the treasure: one more for every ten levels, from 1. */
  level: num,
  type: num,
  skill: text,
  skill_intro: text,
  /** Level of the treasure from which it works. */
  need_level: num,
  quality: num,
}) {}

/** What treasures can do, by level, kind and grade. */
export class BaoWuSkillDefinition extends table('treasure_skill', BaoWuSkillVo, 'level', 'type', 'quality') {
  static get instance(): BaoWuSkillDefinition {
    return single(BaoWuSkillDefinition);
  }
}
