import { single } from '../../engine/single';
import { MainSkillData } from '../../growth/mainskill/MainSkillData';
import { type Column, keyedRows, num, record, recordOf, table, text } from '../loading/table';
import { SkillVo } from './SkillVo';

/** What the player does in battle. */
export class MainSkillVo extends recordOf(SkillVo, {
  /** Milliseconds until it can be done again. */
  skill_cd: num,
}) {
  /** The player's level of it, which the skills' state writes here. */
  level = 0;
}

export class MainSkillDefinition extends table('lord_skill', MainSkillVo, 'id') {
  static get instance(): MainSkillDefinition {
    return single(MainSkillDefinition);
  }

  constructor() {
    super();
    MainSkillData.instance.allSkills.push(...this.inFileOrder);
  }
}

const hundredths: Column<number, undefined> = { read: (value) => Number(value) / 100 };

export class MainSkillLvVo extends record({
  skill_id: num,
  level: num,
  /** In percent. */
  act_percent: hundredths,
  buff_percent: hundredths,
  effect: text,
  /** Level that the player needs. */
  lord_level: num,
  /** Of this level. */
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
