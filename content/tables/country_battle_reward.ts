import type { RowOf } from '../../src/config/loading/table';
import type { CountryWarRewardVo } from '../../src/config/tables/country';
import type { Table } from '../data/tables';

const BATTLE = 1;
const SEASON = 2;

/** What each board gives: after a battle 5 to winners, 6 to losers and 7 to whoever fought well; the season by place. */
const boards = [
  { type: 1, results: [5, 6], worth: 1 },
  { type: 2, results: [5, 6, 7], worth: 2 },
];

const rows = boards.flatMap(({ type, results, worth }): RowOf<typeof CountryWarRewardVo>[] => [
  ...results.map((reward_type) => ({
    type,
    period_type: BATTLE,
    reward_type,
    reward: `[honour:-1:${worth * (reward_type === 6 ? 50 : 100)}];[devote:-1:${worth * (reward_type === 6 ? 100 : 200)}]`,
  })),
  ...[1, 2, 3, 4].map((place) => ({
    type,
    period_type: SEASON,
    reward_type: place,
    reward: `[gold:-1:${worth * (600 - place * 100)}];[devote:-1:${worth * (1250 - place * 250)}];[item:107:${worth * (6 - place)}]`,
  })),
]);

export default { table: 'country_battle_reward', part: 3, rows } satisfies Table;
