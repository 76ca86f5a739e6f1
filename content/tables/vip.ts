import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { VipVo } from '../../src/shop/vip/tables';
import type { Table } from '../data/tables';

/** Experience that leads from each level to the next. A yuan is ten points. The last level has no next one. */
const thresholds = [
  60, 300, 1000, 2000, 3500, 6000, 10000, 20000, 35000, 60000, 100000, 150000, 250000, 400000, 600000,
];
export const VIP_LEVELS = [...thresholds.keys(), thresholds.length];

/** Heroes in the packs of some levels. */
const heroes: Record<number, number> = { 4: 1074, 8: 1105, 12: 1110, 15: 1113 };

const rows: RowOf<typeof VipVo>[] = VIP_LEVELS.map((level) => {
  const size = level + 1;
  const goods = [
    some({ highToken: size }),
    some({ advancePill: size * 10 }),
    some({ starStone: size * 10 }),
    some({ starIron: size * 5 }),
  ];
  goods.push(some({ dragon_coin: size * 50 }));
  if (heroes[level]) goods.unshift(`[hero:${heroes[level]}:1]`);
  return {
    id: level + 1,
    level,
    next_level: thresholds[level] ?? thresholds.at(-1),
    reward: goods.join(';'),
    price: some({ gold: size * 180 }),
    client_price: some({ gold: size * 600 }),
  };
});

export default { table: 'vip', part: 2, rows } satisfies Table;
