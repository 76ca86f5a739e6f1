import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { PaiHangVo } from '../../src/modes/rankings/tables';
import type { Table } from '../data/tables';
import { LAST_LEVEL, upTo } from './heroGrowth';

/**
 * The daily reward for learning from the first player of a ranking. It grows with the difference in levels, which
 * begins at 0.
 */
const rows: RowOf<typeof PaiHangVo>[] = upTo(LAST_LEVEL).map((id) => ({
  id,
  level: id - 1,
  reward: some({ copper: 5000 + id * 200, hero_exp: 1000 + id * 100 }),
}));

export default { table: 'ranking', part: 3, rows } satisfies Table;
