import type { LevelRewardVo } from '../../src/activity/welfare/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Further tries, in the order in which all of it opens: from the fourth gift on, as a player has begun with the first of it by then. */
const tries = [12111, 12114, 12105, 12112, 12108, 12110, 12106, 12109, 12113, 12107];
const FIRST_WITH_TRY = 4;
const tryOf = (id: number): string =>
  id < FIRST_WITH_TRY ? '' : `;[item:${tries[(id - FIRST_WITH_TRY) % tries.length]}:2]`;

/** So many gifts grow and come with every fifth level; later, when levels come slowly, others come with every tenth. */
const GROWING_GIFTS = 20;
const LATE_GIFTS = 8;
const giftOf = (id: number): string => {
  const size = Math.min(id, GROWING_GIFTS);
  return `${some({ gold: 30 + size * 20, normalToken: 2 + size, advancePill: size * 5 })}${id % 2 ? '' : `;${some({ highToken: size / 2 })}`}${tryOf(id)}`;
};

const rows: RowOf<typeof LevelRewardVo>[] = upTo(GROWING_GIFTS + LATE_GIFTS).map((id) => ({
  id,
  level: 5 * (id + Math.max(0, id - GROWING_GIFTS)),
  reward: giftOf(id),
}));

export default { table: 'hd_levelreward', part: 4, rows } satisfies Table;
