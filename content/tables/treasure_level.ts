/*
 * Gives each grade of treasure one row with its costs and gains for levels and stages.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { BaoWuLvVo } from '../../src/growth/treasures/tables';
import type { Table } from '../data/tables';
import { grades } from './treasure';
import { spread } from './worth';

/**
 * The gain grows with the square: grades 3 to 7 get 20, 80, 180, 320 and 500.
 */
const rows: RowOf<typeof BaoWuLvVo>[] = grades.map((quality) => ({
  id: quality,
  quality,
  level_cost: some({ glazePowder: Math.ceil((quality - 2) / 2) }),
  stage_cost: some({ glazeHeart: 5 * (quality - 2) }),
  effect: spread(20 * (quality - 2) ** 2),
}));

export default { table: 'treasure_level', part: 2, rows } satisfies Table;
