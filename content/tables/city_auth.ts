import type { RowOf } from '../../src/config/loading/table';
import type { SeigeAuthVo } from '../../src/modes/siege/tables';
import type { Table } from '../data/tables';

/** Rights that a ruler opens for the whole server: an hour with so many percent more in boats, wilds or idle time. */
const rows: RowOf<typeof SeigeAuthVo>[] = [30, 30, 20].map((effect, k) => ({
  id: k + 1,
  time: 3600,
  effect: String(effect),
}));

export default { table: 'city_auth', part: 3, rows } satisfies Table;
