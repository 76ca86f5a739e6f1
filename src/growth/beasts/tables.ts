import { SkillVo } from '../../battle/SkillVo';
import { type Attribute, addAtt1, getOneAttributes } from '../../config/formats/attributes';
import { type Column, keyedRows, num, record, recordOf, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';

// The four sacred beasts, numbered from 1. After every fifth level, a beast's own skill has to rise before it can
// train.

/** A level of any beast. */
export class ShengShVo extends record({
  id: num,
  /** The beast can only train if the player's level is higher than this. */
  player_level: num,
  /** Price of one training. */
  consume: text,
  exp_percent: num,
  att: text,
  hit: text,
  crt: text,
  fury_base: text,
}) {
  getAttributes(): Attribute[] {
    return [this.att, this.hit, this.crt, this.fury_base]
      .map(getOneAttributes)
      .filter((pair): pair is Attribute => pair.length > 0)
      .reduce<Attribute[]>(addAtt1, [])
      .filter(([, value]) => value > 0);
  }
  getZdl(): number {
    return Math.floor(powerOf(this.getAttributes()));
  }
}

export class ShengShDefinition extends table('saintbeast_level', ShengShVo, 'id') {
  static get instance(): ShengShDefinition {
    return single(ShengShDefinition);
  }
}

/** A beast's own skill, or a book for beasts. Lists show its picture `hit_eff`. */
export class ShengShSkillVo
  extends recordOf(SkillVo, {
    skill_id: num,
    /** The beasts that can read the book, joined by ";", and in the same order the place of the book, 1 to 6. */
    beast_id: text,
    skill_place: text,
    /** 1 for a beast's own skill, 2 for a book. */
    skill_type: num,
    /** Kind of gain. */
    type: num,
    skill_cd: num,
    quality: num,
    level: num,
    effect: text,
    /** The level that a beast needs to read the book. */
    beast_level: num,
    /** Goods that a broken book becomes. */
    decomposition: text,
  })
  implements IItemDisplay
{
  num = 0;
  // For books that the player has. Their id has two names, and `guide` tells where to get more of them.
  pid = 0;
  itemId = 0;
  guide = '';

  /** The amount of the first gain. Books are compared by it. */
  get value(): number {
    return getOneAttributes(this.effect)[1] ?? 0;
  }
  /** The place of the book for that beast, or 0 if the beast can't read it. */
  getPlace(beast: number): number {
    return Number(this.skill_place.split(';')[this.beast_id.split(';').indexOf(String(beast))] ?? 0);
  }
  isBetter(than: ShengShSkillVo | undefined): boolean {
    return !than || (this.value - than.value || this.quality - than.quality) > 0;
  }
}

export class ShengShSkillDefinition extends table('saintbeast_skill', ShengShSkillVo, 'skill_id') {
  static get instance(): ShengShSkillDefinition {
    return single(ShengShSkillDefinition);
  }

  /** The first skill of that type for a beast. */
  getVo1(beast: number, kind: number): ShengShSkillVo | undefined {
    return this.rows.find(
      ({ beast_id, skill_type }) => skill_type === kind && beast_id.split(';').includes(String(beast)),
    );
  }
}

export class ShengShLvSkillVo extends record({
  skill_id: num,
  level: num,
  /** The strength of the skill, in hundredths of a percent. It is empty if the skill's text doesn't mention it. */
  act_percent: text,
  buff_percent: text,
  /** Price of the step to the next level. */
  price: text,
  beast_level: num,
  quality: num,
}) {}

/** Levels of the beasts' own skills. */
export class ShengShLvDefinition extends table('saintbeast_skill_level', ShengShLvSkillVo, 'skill_id', 'level') {
  static get instance(): ShengShLvDefinition {
    return single(ShengShLvDefinition);
  }
}

/** A skill that the player can use in a fight. */
export class MainSkillVo extends recordOf(SkillVo, {
  /** Milliseconds until the skill can be used again. */
  skill_cd: num,
}) {
  /** The player's level of the skill. The state of the player's skills sets it. */
  level = 0;
}

export class MainSkillDefinition extends table('lord_skill', MainSkillVo, 'id') {
  static get instance(): MainSkillDefinition {
    return single(MainSkillDefinition);
  }
}

const hundredths: Column<number, undefined> = { read: (value) => Number(value) / 100 };

export class MainSkillLvVo extends record({
  skill_id: num,
  level: num,
  act_percent: hundredths,
  buff_percent: hundredths,
  effect: text,
  /** Level that the player needs. */
  lord_level: num,
  /** Price of this level. */
  price: text,
}) {}

export class MainSkillLvDefinition extends keyedRows('lord_skill_level', MainSkillLvVo, 'skill_id', 'level') {
  static get instance(): MainSkillLvDefinition {
    return single(MainSkillLvDefinition);
  }

  getVo(skill: number, level: number): MainSkillLvVo | undefined {
    return this.find(skill, level);
  }
}
