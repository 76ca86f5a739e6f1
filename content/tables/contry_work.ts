import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { CountryWorkVo } from '../../src/country/tables';
import { HOUR_SECONDS } from '../../src/engine/units';
import type { Table } from '../data/tables';

/** The trades: `goods` is the first of a trade's four goods, `growth` is the column that grows. */
const trades = [
  { growth: 'medicine', goods: 1201 },
  { growth: 'fish', goods: 1205 },
  { growth: 'wood', goods: 1209 },
];
/**
 * Three jobs for each trade, with how many of its goods each brings, from common to rare ones. For an hour the shortest
 * job brings a tenth more than the longest, the middle one a twentieth.
 */
const offers = [
  { hours: 2, points: 10, counts: [10, 4] },
  { hours: 4, points: 20, counts: [8, 6, 2] },
  { hours: 8, points: 40, counts: [12, 8, 3, 1] },
];

const rows = trades.flatMap(({ growth, goods }, trade) =>
  offers.map(({ hours, points, counts }, k): RowOf<typeof CountryWorkVo> => {
    const reward = [
      some({ devote: points }),
      `[${growth}:-1:${points}]`,
      ...counts.map((count, grade) => `[item:${goods + grade}:${count}]`),
    ].join(';');
    return {
      id: trade * offers.length + k + 1,
      type: trade + 1,
      time: hours * HOUR_SECONDS,
      work: some({ work: points }),
      special_cost: some({ gold: hours * 20 }),
      reward,
      client_reward: reward,
    };
  }),
);

export default { table: 'contry_work', part: 3, rows } satisfies Table;
