import { copyOf, num, readRows, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A stage of the campaign. */
export class BattleVo extends record({
  id: num,
  /** The title is the name and then the subtitle. */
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
  /** The talk before the fight; 0 for none. */
  story_id: num,
}) {}

export class BattleDefinition {
  static get instance(): BattleDefinition {
    return single(BattleDefinition);
  }

  readonly list = readRows('wf_battle', BattleVo);
  /** Stages with a chapter's reward. */
  readonly rewardIds = this.list.filter(({ city_reward }) => city_reward);

  /** A copy of the stage. Undefined after the last one. */
  getVo(id: number): BattleVo | undefined {
    const stage = this.list.find((stage) => stage.id === id);
    return stage && copyOf(BattleVo, stage);
  }

  /** The next city reward of a player at this stage, who has claimed those up to `claimed`. */
  getCityRewardVo(dungeonId: number, claimed: number): BattleVo | undefined {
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
