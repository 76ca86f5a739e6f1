/*
 * Describes a row of the 'lord' table, in which all fields but `offline_exp` are numbers, and
 * offers the rows by level through one shared instance.
 */
import { num, record, table, text } from '../config/loading/table';
import { single } from '../engine/single';

export class LordVo extends record({
  id: num,
  level: num,
  /** Experience that the next level takes. */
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
