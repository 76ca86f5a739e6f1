import { keyedRows, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A kind of bonus period, in which a feature gives more. */
export class HdAddVo extends record({
  id: num,
  name: text,
  type: num,
  open_day: num,
  day: text,
  /** The value that replaces the feature's usual one. Some kinds have a second value. */
  effect1: num,
  effect2: num,
  icon: text,
  intro: text,
  label: text,
  /** The text with the days on which the period comes. */
  day_intro: text,
  /** The function to which a tap leads. */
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

/** The rewards for places in a ranking. */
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

/** The additional reward for a number of draws from a lucky box or wheel. */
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
