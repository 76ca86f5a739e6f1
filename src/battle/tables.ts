import { getAttributesList } from '../config/formats/attributes';
import { entriesOf } from '../config/formats/entries';
import { from, num, record, table, text } from '../config/loading/table';
import { single } from '../engine/single';
import { UnitDefinition } from '../player/hero/tables';
import type { UnitVo } from '../player/hero/UnitVo';
import { BOSS } from './rules';
import { SkillVo } from './SkillVo';

/** Places of a group's monsters: "[1,2001];[5,2002]", each a place and a monster. */
export class MonsterGroupVo extends record({ id: num, group_config: text }) {
  private power = 0;

  getZdl(): number {
    const monsters = Object.values(getAttributesList(this.group_config));
    this.power ||= monsters.reduce((sum, id) => sum + (UnitDefinition.instance.getMonster(id).fighting ?? 0), 0);
    return this.power;
  }
}

export class MonsterGroupDefinition extends table('monster_group', MonsterGroupVo, 'id') {
  static get instance(): MonsterGroupDefinition {
    return single(MonsterGroupDefinition);
  }
}

/** A mark that a skill leaves on a fighter for some time. */
export class BuffVo extends record({
  id: num,
  buffId: from('type', num),
  /** A hit of kind 14 removes marks of type 1, and one of kind 13 those of type 2. */
  type: from('buff_type', num),
  /** 1: a still picture above the health bar; others: an animation on the fighter. */
  picType: from('pic_type', num),
  pic: text,
  release_type: text,
}) {}

export class BuffDefinition extends table('buff_list', BuffVo, 'id') {
  static get instance(): BuffDefinition {
    return single(BuffDefinition);
  }
}

export class SkillDefinition extends table('skill_list', SkillVo, 'id') {
  static get instance(): SkillDefinition {
    return single(SkillDefinition);
  }
}

/** The members of a group of monsters, as the table "monster_group" writes it. */
export const unitsOf = (group: string | undefined): UnitVo[] =>
  entriesOf(group).map(([, id]) => UnitDefinition.instance.getMonster(Number(id)));

export const leaderOf = (units: UnitVo[]): UnitVo | undefined => units.find(({ monster_job }) => monster_job >= BOSS);

/** A battlefield that is one closed picture and has no second half: it never slides. */
export const HALL = 5;

/** The pictures of a battlefield, from the farthest. */
export const groundOf = (map = 1): string[] =>
  map === HALL ? ['map5_0_jpg'] : ['2', '1', '0'].map((layer) => `map${map}_${layer}_png`);
