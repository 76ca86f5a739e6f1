import { keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** Rewards for the players who do the most damage to a boss. If both ranks are 0, the reward is for everybody. */
export class BossRewardVo extends record({
  id: num,
  /** One of `Bosses`. */
  type: num,
  boss_level: num,
  rank_min: num,
  rank_max: num,
  reward: text,
}) {}

export class BossRewardDefinition extends keyedRows('boss_reward', BossRewardVo, 'id') {
  static get instance(): BossRewardDefinition {
    return single(BossRewardDefinition);
  }
}

/** A boss that each player fights alone. */
export class SingleBossVo extends record({
  id: num,
  /** The player's level that opens the boss. */
  open_level: num,
  monster_group: num,
  map_pic: text,
  reward_show: text,
  reward: text,
  /** Tries per day. */
  time: num,
}) {
  /** Tries that are left. `BossData` sets them. */
  num?: number;
  /** 1 if the player has beaten the boss before and can sweep it. */
  bosstype = 0;
  get isBeaten(): boolean {
    return this.bosstype === 1;
  }
}

/** The server numbers these bosses by their order in the file. */
export class SingleBossDefinition extends keyedRows('boss_single', SingleBossVo, 'id') {
  static get instance(): SingleBossDefinition {
    return single(SingleBossDefinition);
  }
}

/** A boss in the open, which all players of a game server fight together. */
export class PeopleBossVo extends record({
  id: num,
  boss_level: num,
  /** Lowest and highest level of players who may fight the boss. */
  open_level: num,
  close_level: num,
  monster_group: num,
  map_pic: text,
  reward_show: text,
  /** Seconds until the boss comes back. */
  reborn: num,
  play_reward: text,
  /** Id of the monster that gives the boss its name and figure. */
  model_id: num,
}) {}

export class PeopleBossDefinition extends table('boss_people', PeopleBossVo, 'id') {
  static get instance(): PeopleBossDefinition {
    return single(PeopleBossDefinition);
  }
}

export class WorldBossVo extends record({
  id: num,
  boss_level: num,
  monster_group: num,
  map_pic: text,
  reward: text,
}) {}

/** The world boss by its level, which rises over time. */
export class WorldBossDefinition extends table('boss_world', WorldBossVo, 'boss_level') {
  static get instance(): WorldBossDefinition {
    return single(WorldBossDefinition);
  }
}

/**
 * The cost and effect of cheering. `id` is how often the player has cheered, and `effect` is the sum of all these
 * cheers.
 */
export class WorldInspireBossVo extends record({ id: num, cost: text, effect: text, time: num }) {}

export class WorldInspireDefinition extends table('boss_world_inspire', WorldInspireBossVo, 'id') {
  static get instance(): WorldInspireDefinition {
    return single(WorldInspireDefinition);
  }
}
