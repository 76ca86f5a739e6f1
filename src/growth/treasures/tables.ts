import { type Attribute, addAtt, getAttributesArray } from '../../config/formats/attributes';
import { tuned } from '../../config/loading/ConfigDefinition';
import { copyOf, from, keyedRows, num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { Tuning } from '../../config/tuning';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';
import { LEVELS_OF_STAGE, treasureRulesBy } from './rules';

/**
 * A treasure. If the player has it, its levels and its wearer come from the server, and everything else from its row.
 */
export class BaoWuVo
  extends record({
    baowuId: from('id', num),
    name: text,
    intro: text,
    quality: num,
    /** A hero wears at most one treasure of each kind. */
    type: num,
    /** The name of the picture, and of the clip that shows the treasure. */
    pic: text,
    /** The kind of skill, or 0. */
    skill_type: num,
    effect: text,
  })
  implements IItemDisplay
{
  num = 0;
  /** The treasure's own number. */
  id = 0;
  /** The hero who wears the treasure, and the slot, 1 to 4. Both are 0 if no hero wears it. */
  belongPid = 0;
  position = 0;
  /** Levels of enhancing and of refining. */
  enhanceLv = 0;
  castLv = 0;

  /** Everything that the treasure gives, with all its levels. */
  getAttributes(): Attribute[] {
    return sumsOf([getAttributesArray(this.effect), this.getEnhanced(), this.getRefined()]);
  }
  getEnhanced(): Attribute[] {
    return manifold(BaoWuLvDefinition.instance.find(this.quality)?.effect, this.enhanceLv);
  }
  getRefined(): Attribute[] {
    return manifold(BaoWuZhLDefinition.instance.find(this.quality)?.effect, this.castLv);
  }

  /** The text about the treasure's skill. Undefined if its level is too low, or if treasures of its grade have none. */
  getSkill(): string | undefined {
    return treasureRules.skill(this, this)?.skill_intro;
  }

  getZdl(): number {
    return Math.floor(powerOf(this.getAttributes().filter(([, value]) => value > 0)));
  }

  getStage(): string {
    return stageText(this.enhanceLv);
  }
}

/** The level of enhancing, such as "2阶3级". */
export const stageText = (enhanceLv: number): string =>
  getLanguage(1005101 /* {0}阶{1}级 */, Math.floor(enhanceLv / LEVELS_OF_STAGE), enhanceLv % LEVELS_OF_STAGE);

/** The sums of several lists. */
export const sumsOf = (lists: Attribute[][]): Attribute[] => lists.flat().reduce<Attribute[]>(addAtt, []);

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

  /** A copy of the row, which the caller may change. */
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
  /** Price of a step within a stage. It is multiplied by the next level. */
  level_cost: text,
  /** Price of the step to a new stage. It is multiplied by the number of that stage. */
  stage_cost: text,
  effect: text,
}) {}

/** What levels of enhancing add and cost, by grade. */
export class BaoWuLvDefinition extends table('treasure_level', BaoWuLvVo, 'quality') {
  static get instance(): BaoWuLvDefinition {
    return single(BaoWuLvDefinition);
  }
}

/** A step costs `cost` times the level that it leads to. */
export class BaoWuZhLVo extends record({ baowuId: from('id', num), quality: num, cost: text, effect: text }) {}

/** What levels of refining add and cost, by grade. */
export class BaoWuZhLDefinition extends table('treasure_refine', BaoWuZhLVo, 'quality') {
  static get instance(): BaoWuZhLDefinition {
    return single(BaoWuZhLDefinition);
  }
}

export class BaoWuSkillVo extends record({
  skillId: from('id', num),
  /** The number of the stage, from 1. A stage has ten levels. */
  level: num,
  type: num,
  skill: text,
  skill_intro: text,
  /** The level that the treasure needs for this skill. */
  need_level: num,
  quality: num,
}) {}

/** Skills of treasures, by stage, kind and grade. */
export class BaoWuSkillDefinition extends table('treasure_skill', BaoWuSkillVo, 'level', 'type', 'quality') {
  static get instance(): BaoWuSkillDefinition {
    return single(BaoWuSkillDefinition);
  }
}
