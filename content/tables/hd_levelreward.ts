import type { RowOf } from '../../src/config/loading/table';
import type { LevelRewardVo } from '../../src/config/tables/welfare';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Every fifth level of the player brings something. */
const rows: RowOf<typeof LevelRewardVo>[] = upTo(20).map((id) => ({
  id,
  level: id * 5,
  reward: `[gold:-1:${30 + id * 20}];[item:105:${2 + id}];[item:101:${id * 5}]${id % 2 ? '' : `;[item:107:${id / 2}]`}`,
}));

export default { table: 'hd_levelreward', part: 4, rows } satisfies Table;
