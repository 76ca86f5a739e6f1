import type { LevelRewardVo } from '../../src/activity/welfare/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Further tries, in the order in which all of it opens: from the fourth gift on a player has begun with the first. */
const tries = [12111, 12114, 12105, 12112, 12108, 12110, 12106, 12109, 12113, 12107];
const FIRST = 4;
const tryOf = (id: number): string => (id < FIRST ? '' : `;[item:${tries[(id - FIRST) % tries.length]}:2]`);

const giftOf = (id: number): string => {
  const size = Math.min(id, EARLY);
  return `[gold:-1:${30 + size * 20}];[item:105:${2 + size}];[item:101:${size * 5}]${id % 2 ? '' : `;[item:107:${size / 2}]`}${tryOf(id)}`;
};

/** Every fifth level of the player brings something, more each time; later, when levels come slowly, every tenth as much. */
const EARLY = 20;
const LATE = 8;
const rows: RowOf<typeof LevelRewardVo>[] = upTo(EARLY + LATE).map((id) => ({
  id,
  level: 5 * (id + Math.max(0, id - EARLY)),
  reward: giftOf(id),
}));

export default { table: 'hd_levelreward', part: 4, rows } satisfies Table;
