import type { ResourceZHHVo } from '../../src/activity/welfare/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

/** Rewards of yesterday that a player can still buy, and the price for all of them. */
const missed: [name: string, gold: number][] = [
  ['每日副本', 50],
  ['竞技挑战', 40],
  ['护送商船', 40],
  ['药园采收', 30],
  ['野外采矿', 40],
  ['挂机收益', 60],
];

const rows: RowOf<typeof ResourceZHHVo>[] = missed.map(([name, gold], k) => ({
  id: k + 1,
  name,
  price: some({ gold }),
}));

export default { table: 'hd_resource_recovery', part: 4, rows } satisfies Table;
