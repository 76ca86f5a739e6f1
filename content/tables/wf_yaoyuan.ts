import type { RowOf } from '../../src/config/loading/table';
import type { YaoyuanVo } from '../../src/config/tables/wilds';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Better gardens bear more, and lose a little more to thieves. */
const rows: RowOf<typeof YaoyuanVo>[] = upTo(10).map((level) => ({
  id: level,
  exp: level * 60,
  number: 10 + level * 5,
  time: 3600,
  stealing: 1 + Math.ceil(level / 3),
  restrict: 5 + level * 3,
}));

export default { table: 'wf_yaoyuan', part: 3, rows } satisfies Table;
