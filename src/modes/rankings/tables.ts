import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/**
 * Reward for worshipping the first player of a ranking. It depends on how many levels this player is above the
 * worshipper.
 */
export class PaiHangVo extends record({ id: num, level: num, reward: text }) {}

export class PaiHangDefinition extends table('ranking', PaiHangVo, 'level') {
  static get instance(): PaiHangDefinition {
    return single(PaiHangDefinition);
  }
}
