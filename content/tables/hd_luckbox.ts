import type { RowOf } from '../../src/config/loading/table';
import type { Huodong2Vo } from '../../src/config/tables/activities';
import type { Table } from '../data/tables';

/** What so many draws bring besides: for the lucky box and the lucky wheel. */
const BOXES = [21, 56];
const draws = [10, 30, 60, 100, 200];

const rows = BOXES.flatMap((shop_id, box) =>
  draws.map(
    (times, k): RowOf<typeof Huodong2Vo> => ({
      id: box * draws.length + k + 1,
      shop_id,
      times,
      reward: `[item:107:${k + 1}];[item:102:${(k + 1) * 10}]`,
    }),
  ),
);

export default { table: 'hd_luckbox', part: 4, rows } satisfies Table;
