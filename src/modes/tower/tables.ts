import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A floor of the tower. */
export class TowerVo extends record({
  id: num,
  level: num,
  monster_group: num,
  /** 1 for the highest floor. */
  level_max: num,
  /** 1 on floors with a chest. */
  boss: num,
  map_pic: text,
  /** Rewards of the floor. The first one is random, and the client shows what it can give. */
  reward: text,
  boss_reward: text,
  /** The free daily reward, and below it the one that costs gold. */
  daily_reward: text,
  gold_reward: text,
}) {}

export class TowerDefinition extends table('stage_tower', TowerVo, 'level') {
  static get instance(): TowerDefinition {
    return single(TowerDefinition);
  }
}

/** A seat of the tower. `TowerData` writes its lord into this row. */
export class TowerLordVo extends record({ reward: text, need_level: num }) {
  /** The floor, if the seat has a lord. */
  occupyLevel = 0;
  fightingScore = 0;
  roleName = '';
  pid: string | number = 0;
}

export class TowerLordDefinition extends table('stage_tower_lord', TowerLordVo, 'need_level') {
  static get instance(): TowerLordDefinition {
    return single(TowerLordDefinition);
  }

  /** All rows, with the highest seat first. */
  getList(): TowerLordVo[] {
    return this.rows.reverse();
  }
}
