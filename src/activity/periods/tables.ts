import { num, record, table, text } from '../../config/loading/table';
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
