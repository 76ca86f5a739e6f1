import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { CELLS, Cells } from '../../src/modes/wilds/destiny/rules';
import type { YewaiDestinyVo } from '../../src/modes/wilds/tables';
import type { Table } from '../data/tables';
import { oneOf } from './drop_list';
import { upTo } from './heroGrowth';

type Cell = RowOf<typeof YewaiDestinyVo>;

/** Shops of the two merchants on the board. */
export const PEDLARS = [191, 192];
const pedlars = [1054, 1019];

/** Contents of the two kinds of boxes: above all life stars. Players see everything that a box can hold. */
const stars = (quality: number): string[] => upTo(8).map((kind) => `[star:${quality * 100 + kind}:1]`);
const FIRST_DROP = 2100;
const contents = (kind: number, rewards: string[], weights?: number[]) => ({
  ...oneOf(FIRST_DROP + kind, rewards, weights),
  client_reward: rewards.join(';'),
});
export const destinyDrops = [
  contents(1, [...stars(4), some({ stardust: 100 })]),
  contents(2, [...stars(5), ...stars(6)], [...Array(8).fill(5), ...Array(8).fill(1)]),
];

/** Items on the board, which take turns. */
const things = [
  some({ stardust: 150 }),
  some({ star_point: 10 }),
  some({ copper: 10000 }),
  some({ copperKey: 1 }),
  some({ stardust: 300 }),
  some({ starTicket: 1 }),
  some({ 'star:302': 1 }),
  some({ gold: 20 }),
];

/** The reward for beating a guard. */
const SPOILS = some({ stardust: 200, star_point: 20 });

const box = (key: number): Cell => ({
  type: Cells.box,
  pic: String(key ? 115 : 113),
  drop_id: FIRST_DROP + 1 + key,
  consume: `[item:${12001 + key}:1]`,
});
const shop = (k: number): Cell => ({ type: Cells.shop, pic: String(pedlars[k]), shop_id: PEDLARS[k] });

/** Every twentieth cell has a merchant. Between them are fights, boxes and items. */
const cellOf = (id: number): Cell => {
  if (id % 40 === 20) return shop(0);
  if (id % 40 === 0) return shop(1);
  if (id % 25 === 0) return box(1);
  if (id % 10 === 5) return box(0);
  if (id % 6 === 3) return { type: Cells.fight, pic: String((id % 30) + 1), item: SPOILS };
  return { type: Cells.item, item: things[id % things.length] };
};

const rows: Cell[] = upTo(CELLS).map((id) => ({ id, ...cellOf(id) }));

export default { table: 'wf_destiny', part: 3, rows } satisfies Table;
