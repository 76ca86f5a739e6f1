import type { RowOf } from '../../src/config/loading/table';
import type { ServerNameVo } from '../../src/login/tables';
import type { Table } from '../data/tables';

/** Names of game servers, in the order in which they open. */
const names = [
  ...['云川渡', '听雨楼', '赤霞关', '照夜城'],
  ...['青梧岭', '浪回亭', '落星坡', '鸣沙驿'],
  ...['朝露原', '早月台', '望江楼', '青石桥'],
  ...['星河渡', '长风关', '听松亭', '明月城'],
  '云海台',
];

const rows: RowOf<typeof ServerNameVo>[] = names.map((name, k) => ({ id: k + 1, name }));

export default { table: 'server_name', part: 1, rows } satisfies Table;
