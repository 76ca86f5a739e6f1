import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ArenaStepVo } from '../../src/modes/arena/tables';
import type { Table } from '../data/tables';

/**
 * Ranks of the ladder, which follow the water from the spring to the sea and up into the clouds. Each has several
 * steps.
 */
const waters: [name: string, rungs: string][] = [
  ['山泉', '一二三'],
  ['溪涧', '一二三'],
  ['江河', '一二三'],
  ['大泽', '一二三四'],
  ['沧海', '一二三'],
  ['云海', '一二三'],
];
/** The last rank's number, which screens know. There stars count on without a limit. */
const KING = 20;

const rungs = [
  ...waters.flatMap(([name, steps], k) => [...steps].map((step) => ({ name: name + step, pic: k + 1 }))),
  { name: '天川', pic: waters.length + 1 },
];

const rows: RowOf<typeof ArenaStepVo>[] = rungs.map(({ name, pic }, k) => ({
  id: k + 1,
  star: k + 1 === KING ? 5 : Math.min(2 + Math.floor(k / 5), 5),
  point_max: 100,
  name,
  pic,
  reward: some({ gongxun: 100 + k * 30, gold: 50 + k * 15, highToken: 1 + Math.floor(k / 4) }),
  challenge_reward: some({ gongxun: 20 + k * 2, starStone: 1 + Math.floor(k / 4) }),
}));

export default { table: 'wf_jjc_dw', part: 3, rows } satisfies Table;
