import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A floor of the adventure. Only the server uses the fields that fill its board. */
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
  /** Rewards for monsters that are beaten without a fight. */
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
