import type { LevelRewardVo } from '../../src/activity/welfare/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/**
 * Items for more attempts at a function, in the order in which the functions open. The fourth gift is the first with
 * such an item, as players know the first function by then.
 */
const tries = [12111, 12114, 12105, 12112, 12108, 12110, 12106, 12109, 12113, 12107];
const FIRST_WITH_TRY = 4;
const tryOf = (id: number): string =>
  id < FIRST_WITH_TRY ? '' : `;[item:${tries[(id - FIRST_WITH_TRY) % tries.length]}:2]`;

/**
 * The first twenty gifts come with every fifth level, and each is larger. Later levels take longer, so gifts come with
 * every tenth.
 */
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
