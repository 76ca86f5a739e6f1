import type { EveryDayRewardVo } from '../../src/activity/welfare/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

/** Five chests above the days of signing in. */
const rows: RowOf<typeof EveryDayRewardVo>[] = [3, 7, 14, 21, 30].map((day, k) => ({
  id: k + 1,
  day,
  reward: `[gold:-1:${50 * (k + 1)}];[item:107:${k + 1}];[item:102:${5 * (k + 1)}];[item:114:1]`,
}));

export default { table: 'hd_everyday_accumulate', part: 4, rows } satisfies Table;
