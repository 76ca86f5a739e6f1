import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ShareRewardVo } from '../../src/login/share/tables';
import type { Table } from '../data/tables';

/**
 * Gifts for what a player does on the channel: sharing, the fifth share, following, installing the small client, and
 * giving the real name.
 */
const rows: RowOf<typeof ShareRewardVo>[] = [
  { id: 1, reward: some({ gold: 50, copper: 20000 }) },
  { id: 2, reward: some({ gold: 200, hero_soul: 300, copper: 100000 }) },
  { id: 3, reward: some({ gold: 100, copper: 50000 }) },
  { id: 4, reward: some({ gold: 200, hero_exp: 20000, copper: 50000 }) },
  { id: 5, reward: some({ gold: 200, iron: 500, copper: 50000 }) },
];

export default { table: 'share', part: 2, rows } satisfies Table;
