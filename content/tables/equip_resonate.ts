import type { RowOf } from '../../src/config/loading/table';
import type { EquipResonateVo } from '../../src/player/equip/tables';
import type { Table } from '../data/tables';
import { percents } from './heroGrowth';

/**
 * Bonuses when all four pieces are enhanced, refined or set with gems. The values are hundredths of a percent for each
 * level.
 */
const rows: RowOf<typeof EquipResonateVo>[] = [
  { type: 1, effect: percents(500) },
  { type: 2, effect: percents(1000) },
  { type: 3, effect: percents(1000) },
];

export default { table: 'equip_resonate', part: 2, rows } satisfies Table;
