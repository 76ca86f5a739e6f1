import { withValues } from '../../config/formats/attributes';
import { shown } from '../../config/formats/display';
import { from, num, record, table, text } from '../../config/loading/table';
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { petRulesBy } from './rules';

/**
 * A pet. If the player has it, or items of it, its levels and numbers come from the server, and everything else from
 * its row.
 */
export class ShenChongVo
  extends record({
    itemId: from('id', num),
    ...shown,
    /** The group of the pet. A player who has all pets of a group gains more from each. */
    group: num,
    group_name: text,
    /** The chance to catch the pet, in percent. */
    pro: num,
    skill_num: num,
    /** Price of new skills. */
    succinct: text,
    /** Price of a try to catch the pet with a better chance. */
    cost: text,
    win_reward: text,
    lose_reward: text,
    hd_reward: text,
  })
  implements IItemDisplay
{
  num = 0;
  level = 0;
  /** Steps of cultivation. Every tenth step changes the shape. */
  enhance = 0;
  /**
   * The skills by place, joined by ";". Then the new skills that the player can keep, and the locked places, from 0.
   */
  skillInfo = '';
  newSkillInfo = '';
  lockInfo = '';
}

export class ShenChongDefinition extends table('pet_main', ShenChongVo, 'itemId') {
  static get instance(): ShenChongDefinition {
    return single(ShenChongDefinition);
  }

  /** Each group and its name, in the order in which the pets first name them. */
  getGroup(): [group: number, name: string][] {
    const names = new Map<number, string>();
    for (const { group, group_name } of this.rows) if (!names.has(group)) names.set(group, group_name);
    return [...names];
  }
  getType(group: number): ShenChongVo[] {
    return this.rows.filter((pet) => pet.group === group);
  }
  /** All pets, the best first. */
  getType1(): ShenChongVo[] {
    return this.rows.sort((a, b) => b.quality - a.quality);
  }
}

export class ShenChongLvVo extends withValues(
  record({
    id: num,
    effect: text,
    quality: num,
    level: num,
    /** How many pets of the same kind the next level costs. */
    cost: num,
    /** 1 if this is the last level. */
    max_level: num,
  }),
) {}

export class ShenChongLvDefinition extends table('pet_level', ShenChongLvVo, 'level', 'quality') {
  static get instance(): ShenChongLvDefinition {
    return single(ShenChongLvDefinition);
  }
}

export class ShenChongPeiYuVo extends withValues(
  record({
    id: num,
    effect: text,
    /** Price of the next step. Every tenth step is an evolution, and costs `evolve_cost`. */
    cultivate_cost: text,
    evolve_cost: text,
    /** The sum of what all evolutions up to this step give. Only every tenth step has it. */
    evolve_effect: text,
    quality: num,
    cultivate: num,
    /** The level that the pet needs for this step. */
    evolve_need: num,
    /** 1 if this is the last step. */
    max_cultivate: num,
  }),
) {}

/** Cultivation. Step 0 has a row, too. */
export class ShenChongPeiYuDefinition extends table('pet_cultivate', ShenChongPeiYuVo, 'quality', 'cultivate') {
  static get instance(): ShenChongPeiYuDefinition {
    return single(ShenChongPeiYuDefinition);
  }
}

/** `pic` is a picture in the sheet of the pets' window. */
export class ShenChongSkillVo extends record({ id: num, level: num, pro: num, effect: text, pic: text }) {}

export class ShenChongSkillDefinition extends table('pet_skill', ShenChongSkillVo, 'id') {
  static get instance(): ShenChongSkillDefinition {
    return single(ShenChongSkillDefinition);
  }
}

/** `level` is the step that all pets of the group have to reach. */
export class ShenChongGuWuVo extends record({ id: num, level: num, max_level: num, inspire: text }) {}

/** What complete groups gain at each level of inspiration, from 1. */
export class ShenChongGuWuDefinition extends table('pet_inspire', ShenChongGuWuVo, 'id') {
  static get instance(): ShenChongGuWuDefinition {
    return single(ShenChongGuWuDefinition);
  }

  getList(): ShenChongGuWuVo[] {
    return this.rows;
  }
}

export const petRules = petRulesBy({
  levels: (level, quality) => ShenChongLvDefinition.instance.find(level, quality),
  cultivation: (quality, step) => ShenChongPeiYuDefinition.instance.find(quality, step),
  skills: (id) => ShenChongSkillDefinition.instance.find(id),
  inspiring: (step) => ShenChongGuWuDefinition.instance.find(step),
});
