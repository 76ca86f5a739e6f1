import { getAttributesArray } from '../../config/formats/attributes';
import { num, record, table, text } from '../../config/loading/table';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { single } from '../../engine/single';

/** A formation that the line-up can stand in. */
export class TacticalVo extends record({
  id: num,
  name: text,
  intro: text,
  pic: text,
  /** The stage of the campaign that opens the formation. */
  condition: num,
  /** The price of a level: the first entry, times the present level. */
  consume: text,
  /** What each level adds. */
  effect: text,
  special_effect: text,
}) {
  level = 0;

  getZdl(): number {
    const gains = [...getAttributesArray(this.effect), ...getAttributesArray(this.special_effect)];
    return Math.floor(powerOf(gains) * this.level);
  }
}

export class TacticalDefinition extends table('formation', TacticalVo, 'id') {
  static get instance(): TacticalDefinition {
    return single(TacticalDefinition);
  }
}
