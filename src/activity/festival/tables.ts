import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A task of a festival. */
export class JieRitaskVo extends record({
  id: num,
  name: text,
  target_type: num,
  value: num,
  reward: text,
  task_type: num,
  /** The number of the festival. */
  type: num,
  pic: text,
  guide: text,
}) {}

export class JieRitaskDefinition extends table('hd_task', JieRitaskVo, 'id') {
  static get instance(): JieRitaskDefinition {
    return single(JieRitaskDefinition);
  }

  getAll(festival: number): JieRitaskVo[] {
    return this.rows.filter(({ type }) => type === festival);
  }
}

/** A runner or a chest of the beach. */
export class SummerHdVo extends record({
  groupID: from('id', num),
  monster_group: num,
  type: num,
  kill_reward: num,
  reward: text,
  box_weight: num,
  run_time: num,
  box_reward: text,
  box_cost: text,
  reward_client: text,
  monster_level: num,
  monster_model: num,
}) {}

export class SummerHdDefinition extends table('hd_summer_monster', SummerHdVo, 'groupID') {
  static get instance(): SummerHdDefinition {
    return single(SummerHdDefinition);
  }

  getList(): SummerHdVo[] {
    return this.rows;
  }

  /** The types of a pair: 1 and 2, or 3 and 4. */
  getList1(pair: number): SummerHdVo[] {
    return pair === 1 || pair === 2 ? this.rows.filter(({ type }) => Math.ceil(type / 2) === pair) : [];
  }
}
