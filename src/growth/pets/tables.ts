import { withValues } from '../../config/formats/attributes';
import { shown } from '../../config/formats/display';
import { from, num, record, table, text } from '../../config/loading/table';
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { petRulesBy } from './rules';

/** A pet: its row, with the server's fields laid over it where the player has one, or items of one. */
export class ShenChongVo
  extends record({
    itemId: from('id', num),
    ...shown,
    /** A player who has all pets of a group gains more from each. */
    group: num,
    group_name: text,
    /** Chance in percent to catch it. */
    pro: num,
    skill_num: num,
    /** Price of new skills. */
    succinct: text,
    /** Price of a better try to catch it. */
    cost: text,
    win_reward: text,
    lose_reward: text,
    hd_reward: text,
  })
  implements IItemDisplay
{
  num = 0;
  level = 0;
  /** Steps of cultivation; every tenth changes its shape. */
  enhance = 0;
  /** Skills by place, joined by ";"; those that wait to be kept; the places that are locked, from 0. */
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
  /** All, the best first. */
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
    /** How many of the pet's own kind the next level takes. */
    cost: num,
    /** 1 at the last level. */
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
    /** What the evolution has brought, at every tenth step. */
    evolve_effect: text,
    quality: num,
    cultivate: num,
    /** Level of the pet that the step needs. */
    evolve_need: num,
    /** 1 at the last step. */
    max_cultivate: num,
  }),
) {}

/** Cultivation, from step 0 on. */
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

/** `level`: what all pets of a group have to reach. */
export class ShenChongGuWuVo extends record({ id: num, level: num, max_level: num, inspire: text }) {}

/** What complete groups gain, by steps from 1. */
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
