import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A level of the adventure; what its board is made of, only the server asks. */
export class MaoXianVo extends record({
  id: num,
  obstacle: text,
  trap: text,
  probe: text,
  box: text,
  box_reward: text,
  goldbox: text,
  goldbox_reward: text,
  pet: text,
  pet_pro: text,
  monster1: text,
  monster1_group: num,
  /** Rewards of monsters that are beaten without a battle. */
  monster1_reward: text,
  monster2: text,
  monster2_group: num,
  monster2_reward: text,
}) {}

export class MaoXianDefinition extends table('forest_main', MaoXianVo, 'id') {
  static get instance(): MaoXianDefinition {
    return single(MaoXianDefinition);
  }
}
