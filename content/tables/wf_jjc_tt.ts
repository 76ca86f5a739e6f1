import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ArenaRewardVo } from '../../src/modes/arena/tables';
import type { Table } from '../data/tables';

/** The last place of each group of places in the arena, and its merit for a day. */
const bands: [last: number, merit: number][] = [
  [1, 1000],
  [2, 900],
  [3, 800],
  [10, 650],
  [50, 500],
  [200, 400],
  [1000, 300],
  [5000, 200],
  [99999, 100],
];

const rows: RowOf<typeof ArenaRewardVo>[] = bands.map(([last, merit], k) => ({
  id: k + 1,
  grade_min: k ? bands[k - 1][0] + 1 : 1,
  grade_max: last,
  reward: some({ gongxun: merit, gold: merit / 5, copper: merit * 100 }),
  challenge_reward: some({ gongxun: 20, copper: 2000 + merit * 2 }),
}));

export default { table: 'wf_jjc_tt', part: 3, rows } satisfies Table;
