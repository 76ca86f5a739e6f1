import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A floor of the tower. */
export class TowerVo extends record({
  id: num,
  level: num,
  monster_group: num,
  /** 1 at the top. */
  level_max: num,
  /** 1 on floors with a chest. */
  boss: num,
  map_pic: text,
  /** Its first entry is a drop, and what that can give is shown. */
  reward: text,
  boss_reward: text,
  /** Both rewards can be had every day, the second one for gold. */
  daily_reward: text,
  gold_reward: text,
}) {}

export class TowerDefinition extends table('stage_tower', TowerVo, 'level') {
  static get instance(): TowerDefinition {
    return single(TowerDefinition);
  }
}

/** The seat of a floor's lord. The tower's state writes the holder onto the stored row. */
export class TowerLordVo extends record({ reward: text, need_level: num }) {
  /** The floor, if the seat is taken. */
  occupyLevel = 0;
  fightingScore = 0;
  roleName = '';
  pid: string | number = 0;
}

export class TowerLordDefinition extends table('stage_tower_lord', TowerLordVo, 'need_level') {
  static get instance(): TowerLordDefinition {
    return single(TowerLordDefinition);
  }

  /** The stored rows, the highest seat first. */
  getList(): TowerLordVo[] {
    return this.rows.reverse();
  }
}
