/*
 * Builds the ten steps of a pet bonus. Each needs three pet levels more than the last, so step 10
 * needs level 30, the last one.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { ShenChongGuWuVo } from '../../src/growth/pets/tables';
import type { Table } from '../data/tables';
import { percents, upTo } from './heroGrowth';
import { LAST } from './pet_level';

const STEPS = 10;

const rows: RowOf<typeof ShenChongGuWuVo>[] = upTo(STEPS).map((id) => ({
  id,
  level: (id * LAST) / STEPS,
  max_level: Number(id === STEPS),
  inspire: percents(id * 50),
}));

export default { table: 'pet_inspire', part: 2, rows } satisfies Table;
