/*
 * Gives each quality from 3 to 8 the same bonus to attack and health: 300 at quality 3, then 300
 * more per step, up to 1800.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { SeigePowerVo } from '../../src/modes/siege/tables';
import type { Table } from '../data/tables';

/** Walls strengthen heroes of higher grade more. */
const rows: RowOf<typeof SeigePowerVo>[] = [3, 4, 5, 6, 7, 8].map((quality) => ({
  id: quality,
  quality,
  effect: `[att_percent:${(quality - 2) * 300}];[hp_percent:${(quality - 2) * 300}]`,
}));

export default { table: 'city_power', part: 3, rows } satisfies Table;
