import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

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
