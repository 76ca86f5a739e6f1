import type { RowOf } from '../../src/config/loading/table';
import type { CountryWorkVo } from '../../src/config/tables/country';
import type { Table } from '../data/tables';

const HOUR = 3600;
/** The trades: what each brings, from common to rare, and how it grows. */
const trades = [
  { growth: 'medicine', goods: [1201, 1202, 1203] },
  { growth: 'fish', goods: [1205, 1206, 1207] },
  { growth: 'wood', goods: [1209, 1210, 1211] },
];
/** The longer, the better paid; three offers for each trade. */
const offers = [
  { hours: 2, points: 10 },
  { hours: 4, points: 18 },
  { hours: 8, points: 32 },
];

const rows = trades.flatMap(({ growth, goods }, trade) =>
  offers.map(({ hours, points }, k): RowOf<typeof CountryWorkVo> => {
    const reward = [
      `[devote:-1:${points * 5}]`,
      `[${growth}:-1:${points}]`,
      `[item:${goods[0]}:${hours * 3}]`,
      `[item:${goods[k]}:${hours}]`,
    ].join(';');
    return {
      id: trade * offers.length + k + 1,
      type: trade + 1,
      time: hours * HOUR,
      work: `[work:-1:${points}]`,
      special_cost: `[gold:-1:${hours * 20}]`,
      reward,
      client_reward: reward,
    };
  }),
);

export default { table: 'contry_work', part: 3, rows } satisfies Table;
