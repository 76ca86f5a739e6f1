import type { HDZaiXianVo } from '../../src/activity/online/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

/** Rewards for minutes spent in the game on a day. */
const steps: [minutes: number, reward: string][] = [
  [5, '[copper:-1:20000];[item:104:10]'],
  [15, '[gold:-1:20];[item:301:20]'],
  [30, '[gold:-1:30];[item:105:2]'],
  [60, '[gold:-1:50];[item:101:5]'],
  [120, '[gold:-1:80];[item:107:1]'],
];

const rows: RowOf<typeof HDZaiXianVo>[] = steps.map(([time, reward], k) => ({ id: k + 1, time, reward }));

export default { table: 'hd_zx', part: 4, rows } satisfies Table;
