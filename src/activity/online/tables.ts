/*
 * Holds the rewards for time online. `time` is in minutes, and `getListVo` sorts by it, which the
 * panel needs to find the next reward.
 */
import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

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
