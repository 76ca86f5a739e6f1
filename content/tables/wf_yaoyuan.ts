import type { RowOf } from '../../src/config/loading/table';
import type { YaoyuanVo } from '../../src/modes/garden/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Gardens of higher level bear more, and thieves can take a little more. */
const rows: RowOf<typeof YaoyuanVo>[] = upTo(10).map((level) => ({
  id: level,
  exp: level * 60,
  number: level * 5,
  time: 3600,
  stealing: level,
  restrict: level * 2,
}));

export default { table: 'wf_yaoyuan', part: 3, rows } satisfies Table;
