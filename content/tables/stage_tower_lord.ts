import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { TowerLordVo } from '../../src/modes/tower/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { TOP } from './towerSquads';

/** Seats on every fifth floor. The rewards are for a day. */
const rows: RowOf<typeof TowerLordVo>[] = upTo(TOP / 5).map((seat) => ({
  need_level: seat * 5,
  reward: some({ gongxun: seat * 10, copper: seat * 5000 }),
}));

export default { table: 'stage_tower_lord', part: 3, rows } satisfies Table;
