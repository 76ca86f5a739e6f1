import type { RowOf } from '../../src/config/loading/table';
import type { VipVo } from '../../src/shop/vip/tables';
import type { Table } from '../data/tables';

/** Experience that leads past each level; ten points are a unit of money. The last level has nothing behind it. */
const thresholds = [
  60, 300, 1000, 2000, 3500, 6000, 10000, 20000, 35000, 60000, 100000, 150000, 250000, 400000, 600000,
];
export const VIP_LEVELS = [...thresholds.keys(), thresholds.length];

/** The heroes who come with some levels' packs. */
const heroes: Record<number, number> = { 4: 1074, 8: 1105, 12: 1110, 15: 1113 };

const rows: RowOf<typeof VipVo>[] = VIP_LEVELS.map((level) => {
  const size = level + 1;
  const goods = [`[item:107:${size}]`, `[item:101:${size * 10}]`, `[item:102:${size * 10}]`, `[item:306:${size * 5}]`];
  goods.push(`[dragon_coin:-1:${size * 50}]`);
  if (heroes[level]) goods.unshift(`[hero:${heroes[level]}:1]`);
  return {
    id: level + 1,
    level,
    next_level: thresholds[level] ?? thresholds.at(-1),
    reward: goods.join(';'),
    price: `[gold:-1:${size * 180}]`,
    client_price: `[gold:-1:${size * 600}]`,
  };
});

export default { table: 'vip', part: 2, rows } satisfies Table;
