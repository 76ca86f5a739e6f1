import type { EveryDayRewardVo } from '../../src/activity/welfare/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

const LAST = 30;
/**
 * Five chests for days of signing in. The last chest has ten draws for players who have signed in each day. Players see
 * this prize from the start.
 */
const rows: RowOf<typeof EveryDayRewardVo>[] = [3, 7, 14, 21, LAST].map((day, k) => {
  const gold = some({ gold: 50 * (k + 1) });
  const tickets = day === LAST ? `${some({ highToken: 10 })};${gold}` : `${gold};${some({ highToken: k + 1 })}`;
  return { id: k + 1, day, reward: `${tickets};${some({ starStone: 5 * (k + 1), liqueurJar: 1 })}` };
});

export default { table: 'hd_everyday_accumulate', part: 4, rows } satisfies Table;
