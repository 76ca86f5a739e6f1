import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A day of signing in. */
export class EveryDayVo extends record({
  id: num,
  /** VIP level from which the day brings more; 0 for none. */
  vip: num,
  /** The set of days. The server says which one runs. */
  type: num,
  reward: text,
}) {}

export class EveryDayDefinition extends table('hd_everyday_signin', EveryDayVo, 'id') {
  static get instance(): EveryDayDefinition {
    return single(EveryDayDefinition);
  }

  getListVo(set: number): EveryDayVo[] {
    return this.rows.filter(({ type }) => type === set);
  }
}

/** The reward for a number of signed days. */
export class EveryDayRewardVo extends record({ id: num, day: num, reward: text }) {}

export class EveryDayRewardDefinition extends table('hd_everyday_accumulate', EveryDayRewardVo, 'id') {
  static get instance(): EveryDayRewardDefinition {
    return single(EveryDayRewardDefinition);
  }

  getListVo(): EveryDayRewardVo[] {
    return this.rows;
  }
}

/** The reward for a level of the player. */
export class LevelRewardVo extends record({ id: num, level: num, reward: text }) {
  type = 0;
}

export class LevelRewardDefinition extends table('hd_levelreward', LevelRewardVo, 'id') {
  static get instance(): LevelRewardDefinition {
    return single(LevelRewardDefinition);
  }

  /** The stored rows, with `type` set back to 0. */
  getListVo(): LevelRewardVo[] {
    for (const row of this.rows) row.type = 0;
    return this.rows;
  }
}

/** A missed reward that players can still get for a price. */
export class ResourceZHHVo extends record({ id: num, price: text, name: text }) {}

export class ResourceZHHDefinition extends table('hd_resource_recovery', ResourceZHHVo, 'id') {
  static get instance(): ResourceZHHDefinition {
    return single(ResourceZHHDefinition);
  }

  getListVo(): ResourceZHHVo[] {
    return this.rows;
  }
}
