import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ShengShVo } from '../../src/growth/beasts/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

const LAST = 100;

/** With each level a training takes a little more and brings a smaller share of the next level. */
const rows: RowOf<typeof ShengShVo>[] = upTo(LAST).map((level) => ({
  id: level,
  player_level: level * 2,
  consume: some({ lord_points: 2 + Math.floor(level / 5) }),
  exp_percent: 5045 - level * 45,
  att: `[att:${level * 240}]`,
  hit: `[hit:${level * 5}]`,
  crt: `[crt:${level * 5}]`,
  fury_base: level < 20 ? '' : `[fury_base:${Math.floor(level / 20)}]`,
}));

export default { table: 'saintbeast_level', part: 2, rows } satisfies Table;
