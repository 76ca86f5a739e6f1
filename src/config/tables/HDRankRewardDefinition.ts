/*
 * Reads the rewards of all rankings from one table and lists those of a single ranking.
 */
import { single } from '../../engine/single';
import { num, record, table, text } from '../loading/table';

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

  /**
   * Keys such as "3_7" are no whole numbers, so `rows` keeps them as first inserted; hence the
   * sort by `id`. The records are the stored ones.
   */
  getListVo(ranking: number): HDRankRewardVo[] {
    return this.rows.filter(({ ranking_id }) => ranking_id === ranking).sort((a, b) => a.id - b.id);
  }
}
