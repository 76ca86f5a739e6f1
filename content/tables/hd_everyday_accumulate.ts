import type { RowOf } from '../../src/config/loading/table';
import type { EveryDayRewardVo } from '../../src/config/tables/welfare';
import type { Table } from '../data/tables';

/** Five chests above the days of signing in. */
const rows: RowOf<typeof EveryDayRewardVo>[] = [3, 7, 14, 21, 28].map((day, k) => ({
  id: k + 1,
  day,
  reward: `[gold:-1:${50 * (k + 1)}];[item:107:${k + 1}];[item:102:${5 * (k + 1)}]`,
}));

export default { table: 'hd_everyday_accumulate', part: 4, rows } satisfies Table;
