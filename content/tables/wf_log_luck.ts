import type { RowOf } from '../../src/config/loading/table';
import type { RecordVo } from '../../src/config/tables/RecordDefinition';
import type { Table } from '../data/tables';

/** Who found what in the golden eggs: news for everybody. */
const rows: RowOf<typeof RecordVo>[] = [{ id: 170, function: 41, type: 101, txt: '恭喜{0}砸出{1}', client: '9;1' }];

export default { table: 'wf_log', part: 2, rows } satisfies Table;
