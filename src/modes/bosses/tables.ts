import { MonsterGroupDefinition } from '../../battle/tables';
import { entriesOf } from '../../config/formats/entries';
import { keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

/** Rewards for those who hurt a boss most, or, with both ranks 0, for everybody. */
export class BossRewardVo extends record({
  id: num,
  /** 1: the world's boss. 2: bosses in the open. */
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

/** A boss that everybody meets alone. */
export class SingleBossVo extends record({
  id: num,
  /** Level of the player that opens it. */
  open_level: num,
  monster_group: num,
  map_pic: text,
  reward_show: text,
  reward: text,
  /** Tries a day. */
  time: num,
}) {
  /** Tries left, which the bosses' state writes here. */
  num?: number;
  /** 1: beaten before, so that it need not be fought again. */
  bosstype = 0;
  get isBeaten(): boolean {
    return this.bosstype === 1;
  }
}

/** The server knows these bosses by their places in the file. */
export class SingleBossDefinition extends keyedRows('boss_single', SingleBossVo, 'id') {
  static get instance(): SingleBossDefinition {
    return single(SingleBossDefinition);
  }
}

/** A boss in the open, which all players of a server wear down. */
export class PeopleBossVo extends record({
  id: num,
  boss_level: num,
  /** Levels of the players who may fight it. */
  open_level: num,
  close_level: num,
  monster_group: num,
  map_pic: text,
  reward_show: text,
  /** Seconds until the boss is back. */
  reborn: num,
  play_reward: text,
  /** Monster model that lends it name and figure. */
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

/** The world's boss by its level, which rises with the server. */
export class WorldBossDefinition extends table('boss_world', WorldBossVo, 'boss_level') {
  static get instance(): WorldBossDefinition {
    return single(WorldBossDefinition);
  }
}

/** `id`: how often the player has cheered. `effect` is what all that brings. */
export class WorldInspireBossVo extends record({ id: num, cost: text, effect: text, time: num }) {}

export class WorldInspireDefinition extends table('boss_world_inspire', WorldInspireBossVo, 'id') {
  static get instance(): WorldInspireDefinition {
    return single(WorldInspireDefinition);
  }
}

/** Place of the boss in a group of monsters. */
const BOSS_PLACE = '5';

/** The boss among the monsters of a group; 0: none. */
export function bossOf(group: string | undefined): number {
  const [, monster] = entriesOf(group).find(([place]) => place === BOSS_PLACE) ?? [];
  return Number(monster ?? 0);
}

/** The leader of a group of monsters. */
export const bossUnit = (group: number): UnitVo =>
  UnitDefinition.instance.getMonster(bossOf(MonsterGroupDefinition.instance.getVo(group).group_config));
/** The unit of a boss in the open. */
export const peopleBoss = (id: number | string): UnitVo =>
  bossUnit(PeopleBossDefinition.instance.getVo(id).monster_group);
