import { TargetData } from '../../activity/goals/TargetData';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { getAttributesList } from '../formats/attributes';
import { copyOf, from, num, readRows, record, table, text } from '../loading/table';
import { SkillVo } from './SkillVo';
import { UnitDefinition } from './UnitDefinition';

/** A stage of the campaign. */
export class BattleVo extends record({
  id: num,
  name: text,
  subtitle: text,
  monster_id: num,
  /** The chapter: a city of the world map. */
  city_id: num,
  city_name: text,
  /** What five idle minutes bring at this stage. */
  offline_reward: text,
  /** Battlefield. */
  boss_map: num,
  /** A chapter's reward, on the stages that have one. */
  city_reward: text,
  fighting: num,
  gk_reward: text,
  /** Picture and layout of the chapter. */
  map: num,
  /** 1: has a chest, `gk_reward`. 2: opens a function. 3: both. */
  type: num,
  function: num,
  player_level: num,
  /** Told before the fight; 0: none. */
  story_id: num,
}) {}

export class BattleDefinition {
  static get instance(): BattleDefinition {
    return single(BattleDefinition);
  }

  readonly list = readRows('wf_battle', BattleVo);
  /** Stages with a chapter's reward. */
  readonly rewardIds = this.list.filter(({ city_reward }) => city_reward);

  /** A copy, or nothing: behind the last stage there is none. */
  getVo(id: number): BattleVo | undefined {
    const stage = this.list.find((stage) => stage.id === id);
    return stage && copyOf(BattleVo, stage);
  }

  /** The chapter's reward that is next. */
  getCityRewardVo(): BattleVo | undefined {
    const { dungeonId } = RoleData.instance;
    const claimed = TargetData.instance.hasRewardId;
    const threshold = claimed >= dungeonId ? dungeonId + 1 : claimed;
    return this.rewardIds.find(({ id }) => id > threshold);
  }

  getNowList(city: number): BattleVo[] {
    return this.getNowList1().filter(({ city_id }) => city_id === city);
  }
  getNowList1(): BattleVo[] {
    return [...this.list].sort((a, b) => a.id - b.id);
  }
  /** The first stage of a chapter. */
  getNowRewardVo1(city: number): BattleVo | undefined {
    return this.list.find(({ city_id }) => city_id === city);
  }
}

/** Who stands where: "[1,2001];[5,2002]", each a place and a monster. */
export class MonsterGroupVo extends record({ id: num, group_config: text }) {
  private zdl = 0;

  getZdl(): number {
    const monsters = Object.values(getAttributesList(this.group_config));
    this.zdl ||= monsters.reduce((sum, id) => sum + (UnitDefinition.instance.getMonster(id).fighting ?? 0), 0);
    return this.zdl;
  }
}

export class MonsterGroupDefinition extends table('monster_group', MonsterGroupVo, 'id') {
  static get instance(): MonsterGroupDefinition {
    return single(MonsterGroupDefinition);
  }
}

/** What lies on a fighter for some rounds. */
export class BuffVo extends record({
  id: num,
  buffId: from('type', num),
  /** 1 goes with a hit of kind 14, 2 with one of kind 13. */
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
