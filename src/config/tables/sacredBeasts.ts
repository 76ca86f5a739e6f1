import { single } from '../../engine/single';
import { MainSkillData } from '../../growth/mainskill/MainSkillData';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { type Attribute, addAtt1, getOneAttributes } from '../formats/attributes';
import type { IItemDisplay } from '../formats/display';
import { entriesOf } from '../formats/entries';
import { ConfigDefinition } from '../loading/ConfigDefinition';
import { num, record, recordOf, table, text } from '../loading/table';
import { powerOf } from './AttributeDefinition';
import { SkillVo } from './SkillVo';

// The four sacred beasts, numbered from 1. Every fifth level a beast's own skill has to follow before it goes on.

const STEPS = 5;
const TOP_LEVEL = 170;
const TOP_SKILL = 171;
const OWN = 1;

/** A level of any beast. */
export class ShengShVo extends record({
  id: num,
  /** Level of the player that belongs to it. */
  player_level: num,
  /** Of one training. */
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

  /** Red dot of the beast that has this level. Training shows it only when something would be left. */
  setNote(beast: number): boolean {
    const { level = 0, skill } = MainSkillData.instance.levelMap[beast] ?? {};
    if (level < 1) return false;
    if (level / STEPS !== skill) {
      const [[, , count] = []] = entriesOf(this.consume);
      return RoleData.instance.lord_points > Number(count);
    }
    const isLast = [TOP_LEVEL, TOP_SKILL].some(
      (id, k) => Number(ConfigDefinition.instance.getValueById(id)) === [level, skill][k],
    );
    const own = ShengShSkillDefinition.instance.getVo1(beast, OWN);
    return !isLast && BagData.instance.covers(own && ShengShLvDefinition.instance.find(own.skill_id, skill)?.price);
  }
}

export class ShengShDefinition extends table('saintbeast_level', ShengShVo, 'id') {
  static get instance(): ShengShDefinition {
    return single(ShengShDefinition);
  }
}

/** A beast's own skill, or a book that beasts wear. Lists show it with the picture `hit_eff`. */
export class ShengShSkillVo
  extends recordOf(SkillVo, {
    skill_id: num,
    /** Beasts that it is for, joined by ";", and in the same order the place, 1 to 6, where each of them wears it. */
    beast_id: text,
    skill_place: text,
    /** 1: a beast's own. 2: a book. */
    skill_type: num,
    /** Kind of gain. */
    type: num,
    skill_cd: num,
    quality: num,
    level: num,
    effect: text,
    /** Level that a beast needs to wear it. */
    beast_level: num,
    /** What is left of a broken book. */
    decomposition: text,
  })
  implements IItemDisplay
{
  num = 0;
}

export class ShengShSkillDefinition extends table('saintbeast_skill', ShengShSkillVo, 'skill_id') {
  static get instance(): ShengShSkillDefinition {
    return single(ShengShSkillDefinition);
  }

  /** The first skill of a kind that a beast can have. */
  getVo1(beast: number, kind: number): ShengShSkillVo | undefined {
    return this.rows.find(
      ({ beast_id, skill_type }) => skill_type === kind && beast_id.split(';').includes(String(beast)),
    );
  }
}

export class ShengShLvSkillVo extends record({
  skill_id: num,
  level: num,
  /** In hundredths of a percent; empty where the skill's text has no place for it. */
  act_percent: text,
  buff_percent: text,
  /** Of the step to the next level. */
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
