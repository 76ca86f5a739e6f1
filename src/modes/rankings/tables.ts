import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** Thanks for praising the first of a ranking, by how many levels the player is below. */
export class PaiHangVo extends record({ id: num, level: num, reward: text }) {}

export class PaiHangDefinition extends table('ranking', PaiHangVo, 'level') {
  static get instance(): PaiHangDefinition {
    return single(PaiHangDefinition);
  }
}
