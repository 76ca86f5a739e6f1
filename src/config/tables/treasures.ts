import { single } from '../../engine/single';
import { type Attribute, addAtt, getAttributesArray } from '../formats/attributes';
import type { IItemDisplay } from '../formats/display';
import { copyOf, from, keyedRows, num, record, table, text } from '../loading/table';
import { powerOf } from './AttributeDefinition';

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
  /** The hero who wears it, and where, 1 to 4; 0: nobody. */
  belongPid = 0;
  position = 0;
  /** Enhancing and refining. */
  enhanceLv = 0;
  castLv = 0;

  getZdl(): number {
    const { effect, quality, enhanceLv, castLv } = this;
    const gains: [effect: string | undefined, times: number][] = [
      [effect, 1],
      [BaoWuLvDefinition.instance.find(quality)?.effect, enhanceLv],
      [BaoWuZhLDefinition.instance.find(quality)?.effect, castLv],
    ];
    const list: Attribute[] = [];
    for (const [effect, times] of gains)
      for (const [key, value] of getAttributesArray(effect)) addAtt(list, [key, value * times]);
    return Math.floor(powerOf(list.filter(([, value]) => value > 0)));
  }
}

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
  /** For a step within ten levels, paid as many times as the level has then. */
  level_cost: text,
  /** For every tenth step, paid as many times as there are tens then. */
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
  /** One more for every ten levels of the treasure, from 1. */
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
