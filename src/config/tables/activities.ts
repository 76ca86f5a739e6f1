import { single } from '../../engine/single';
import { from, keyedRows, num, record, table, text } from '../loading/table';

/** A kind of time in which a feature gives more. */
export class HdAddVo extends record({
  id: num,
  name: text,
  type: num,
  open_day: num,
  day: text,
  /** What takes the place of the feature's usual number, and a second value of some kinds. */
  effect1: num,
  effect2: num,
  icon: text,
  intro: text,
  label: text,
  /** When it comes. */
  day_intro: text,
  /** The function that it belongs to. */
  guide: text,
}) {}

export class HdAddDefinition extends table('hd_play', HdAddVo, 'type') {
  static get instance(): HdAddDefinition {
    return single(HdAddDefinition);
  }

  getList(): HdAddVo[] {
    return this.rows.sort((a, b) => a.id - b.id);
  }
}

/** A ranking of a server's first days. */
export class HDRankingVo extends record({ id: num, name: text, day: text, intro: text, sort: num }) {}

export class HDRankingDefinition extends table('hd_ranking', HDRankingVo, 'id') {
  static get instance(): HDRankingDefinition {
    return single(HDRankingDefinition);
  }

  getListVo(): HDRankingVo[] {
    return this.rows.sort((a, b) => a.sort - b.sort);
  }
}

/** What places of a ranking bring. */
export class HDRankRewardVo extends record({
  id: num,
  ranking_id: num,
  target_type: num,
  value: num,
  condition: text,
  reward: text,
  extra_reward: text,
  name: text,
  /** 1: `pic` is a picture. 2: an animation. */
  pic_type: num,
  pic: text,
}) {}

export class HDRankRewardDefinition extends table('hd_ranking_reward', HDRankRewardVo, 'id', 'ranking_id') {
  static get instance(): HDRankRewardDefinition {
    return single(HDRankRewardDefinition);
  }

  getListVo(ranking: number): HDRankRewardVo[] {
    return this.rows.filter(({ ranking_id }) => ranking_id === ranking).sort((a, b) => a.id - b.id);
  }
}

/** A reward for time spent in the game. */
export class HDZaiXianVo extends record({ id: num, time: num, reward: text }) {}

export class HDZaiXianDefinition extends table('hd_zx', HDZaiXianVo, 'id') {
  static get instance(): HDZaiXianDefinition {
    return single(HDZaiXianDefinition);
  }

  getListVo(): HDZaiXianVo[] {
    return this.rows.sort((a, b) => a.time - b.time);
  }
}

/** A task of a festival. */
export class JieRitaskVo extends record({
  id: num,
  name: text,
  target_type: num,
  value: num,
  reward: text,
  task_type: num,
  /** The festival. */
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

/** Somebody to catch in summer. */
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

  /** The types go in pairs: 1 and 2, 3 and 4. */
  getList1(pair: number): SummerHdVo[] {
    return pair === 1 || pair === 2 ? this.rows.filter(({ type }) => Math.ceil(type / 2) === pair) : [];
  }
}

/** What so many draws of a lucky box or wheel bring besides. */
export class Huodong2Vo extends record({ id: num, shop_id: num, times: num, reward: text }) {}

export class Huodong2Definition extends keyedRows('hd_luckbox', Huodong2Vo, 'id') {
  static get instance(): Huodong2Definition {
    return single(Huodong2Definition);
  }

  getVo(id: number): Huodong2Vo | undefined {
    return this.find(id);
  }

  getShopBuyType(shop: number): Huodong2Vo[] {
    return this.rows.filter(({ shop_id }) => shop_id === shop);
  }
}

/** A task that has to be done in time. */
export class TimetaskVo extends record({
  id: num,
  quality: num,
  task_type_id: num,
  function: num,
  reward: text,
  weight: num,
  intro: text,
  guide: text,
}) {}

export class TimetaskDefinition extends table('hd_challenge', TimetaskVo, 'id') {
  static get instance(): TimetaskDefinition {
    return single(TimetaskDefinition);
  }
}

/** What such a task asks for. */
export class TaskTypeVo extends record({
  id: num,
  key: num,
  type: num,
  value: num,
  disappear_type: num,
  disappear_value: num,
}) {}

export class TaskTypeDefinition extends table('task_type', TaskTypeVo, 'id') {
  static get instance(): TaskTypeDefinition {
    return single(TaskTypeDefinition);
  }
}
