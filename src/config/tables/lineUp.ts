import { single } from '../../engine/single';
import { getAttributesArray } from '../formats/attributes';
import { num, record, table, text } from '../loading/table';
import { powerOf } from './AttributeDefinition';

/** An array that the line-up can stand in. */
export class TacticalVo extends record({
  id: num,
  name: text,
  intro: text,
  pic: text,
  /** The campaign's stage that opens it. */
  condition: num,
  /** For a level: its first entry as many times as the present level. */
  consume: text,
  /** Gains of a level. */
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

export class LordVo extends record({
  id: num,
  level: num,
  /** To the next level. */
  exp: num,
  att: num,
  hit: num,
  crt: num,
  att_add: num,
  skill_add: num,
  fighting: num,
  fury_speed: num,
  fury_base: num,
  offline_exp: text,
}) {}

/** The player's own levels. */
export class LordDefinition extends table('lord', LordVo, 'level') {
  static get instance(): LordDefinition {
    return single(LordDefinition);
  }
}
