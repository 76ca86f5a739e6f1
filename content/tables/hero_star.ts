/*
 * Gives each grade one row whose effect is what `percents` makes of 50 times the grade, so 250 for
 * grade 5.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { StarVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { percents, qualities } from './heroGrowth';

const rows: RowOf<typeof StarVo>[] = qualities.map((quality) => ({
  quality,
  effect: percents(quality * 50),
}));

export default { table: 'hero_star', part: 2, rows } satisfies Table;
