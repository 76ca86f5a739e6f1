/*
 * Gives each grade of treasure one row with the cost and gain of refining.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { BaoWuZhLVo } from '../../src/growth/treasures/tables';
import type { Table } from '../data/tables';
import { grades } from './treasure';
import { spread } from './worth';

/**
 * Grade 5 costs 3 and spreads 80 * 9 = 720.
 */
const rows: RowOf<typeof BaoWuZhLVo>[] = grades.map((quality) => ({
  id: quality,
  quality,
  cost: some({ inkOfEyes: quality - 2 }),
  effect: spread(80 * (quality - 2) ** 2),
}));

export default { table: 'treasure_refine', part: 2, rows } satisfies Table;
