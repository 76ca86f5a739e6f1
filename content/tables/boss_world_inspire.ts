/*
 * Makes five steps whose price and effect both grow evenly with the id.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { WorldInspireBossVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/**
 * Step 3 costs 60 gold and gives `[att_percent:3000]`.
 */
const rows: RowOf<typeof WorldInspireBossVo>[] = upTo(5).map((id) => ({
  id,
  cost: some({ gold: id * 20 }),
  effect: `[att_percent:${id * 1000}]`,
}));

export default { table: 'boss_world_inspire', part: 3, rows } satisfies Table;
