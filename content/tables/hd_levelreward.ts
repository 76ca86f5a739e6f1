import type { LevelRewardVo } from '../../src/activity/welfare/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Further tries, in the order in which all of it opens: from the fourth gift on a player has begun with the first. */
const tries = [12111, 12114, 12105, 12112, 12108, 12110, 12106, 12109, 12113, 12107];
const FIRST = 4;
const tryOf = (id: number): string => (id < FIRST ? '' : `;[item:${tries[(id - FIRST) % tries.length]}:2]`);

/** The last gift that is larger than the one before: later levels come more slowly, and each brings as much. */
const LARGEST = 20;
const GOLD = 200;
const giftOf = (id: number): string => {
  const size = Math.min(id, LARGEST);
  const gold = id > LARGEST ? GOLD : 30 + id * 20;
  return `[gold:-1:${gold}];[item:105:${2 + size}];[item:101:${size * 5}]${id % 2 ? '' : `;[item:107:${id > LARGEST ? 5 : id / 2}]`}${tryOf(id)}`;
};

/** Every fifth level of the player brings something, for the first two months. */
const rows: RowOf<typeof LevelRewardVo>[] = upTo(36).map((id) => ({ id, level: id * 5, reward: giftOf(id) }));

export default { table: 'hd_levelreward', part: 4, rows } satisfies Table;
