/*
 * Turns each entry of `lastings` into one row with its picture and its effects.
 */
import type { HitType } from '../../src/battle/records';
import type { BuffVo } from '../../src/battle/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { lastings } from './skillWords';

/** A buff. The server reads its effects from `effect`, `tick`, `holds` and `hit`. */
export type Buff = RowOf<typeof BuffVo> & { effect?: string; tick?: number; holds?: number; hit?: HitType };

const ANIMATED = 2;

/**
 * Entries without `holds` get 0, but a missing `effect`, `tick` or `hit` stays undefined.
 */
const rows: Buff[] = lastings.map(({ id, helps, clip, effect, tick, holds, hit }) => ({
  id,
  type: id,
  buff_type: helps ? 1 : 2,
  pic_type: ANIMATED,
  pic: clip,
  effect,
  tick,
  holds: holds ? 1 : 0,
  hit,
}));

export default { table: 'buff_list', part: 2, rows } satisfies Table;
