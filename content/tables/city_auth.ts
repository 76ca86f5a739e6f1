import type { RowOf } from '../../src/config/loading/table';
import type { SeigeAuthVo } from '../../src/modes/siege/tables';
import type { Table } from '../data/tables';

/** Rights for boats, wilds and the main screen: an hour with so many percent more. */
const rows: RowOf<typeof SeigeAuthVo>[] = [30, 30, 20].map((effect, k) => ({
  id: k + 1,
  time: 3600,
  effect: String(effect),
}));

export default { table: 'city_auth', part: 3, rows } satisfies Table;
