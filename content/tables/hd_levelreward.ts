import type { LevelRewardVo } from '../../src/activity/welfare/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Further tries, in the order in which all of it opens: from the fourth gift on a player has begun with the first. */
const tries = [12111, 12114, 12105, 12112, 12108, 12110, 12106, 12109, 12113, 12107];
const FIRST = 4;
const tryOf = (id: number): string => (id < FIRST ? '' : `;[item:${tries[(id - FIRST) % tries.length]}:2]`);

/** Every fifth level of the player brings something. */
const rows: RowOf<typeof LevelRewardVo>[] = upTo(20).map((id) => ({
  id,
  level: id * 5,
  reward: `[gold:-1:${30 + id * 20}];[item:105:${2 + id}];[item:101:${id * 5}]${id % 2 ? '' : `;[item:107:${id / 2}]`}${tryOf(id)}`,
}));

export default { table: 'hd_levelreward', part: 4, rows } satisfies Table;
