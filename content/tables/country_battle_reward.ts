import type { RowOf } from '../../src/config/loading/table';
import type { CountryWarRewardVo } from '../../src/country/war/tables';
import type { Table } from '../data/tables';

const BATTLE = 1;
const SEASON = 2;

/** Shares after a battle: 5 for the winners, 6 for the losers, 7 for each duel that a player has won. */
const shares: Record<number, number> = { 5: 1, 6: 0.5, 7: 0.1 };
/** Boards for all people of a country, and for those who fight for it; the season pays by place. */
const boards = [
  { type: 1, results: [5, 6], worth: 1 },
  { type: 2, results: [5, 6, 7], worth: 2 },
];

const rows = boards.flatMap(({ type, results, worth }): RowOf<typeof CountryWarRewardVo>[] => [
  ...results.map((reward_type) => ({
    type,
    period_type: BATTLE,
    reward_type,
    reward: `[honour:-1:${100 * worth * shares[reward_type]}];[devote:-1:${200 * worth * shares[reward_type]}]`,
  })),
  ...[1, 2, 3, 4].map((place) => ({
    type,
    period_type: SEASON,
    reward_type: place,
    reward: `[gold:-1:${worth * (600 - place * 100)}];[devote:-1:${worth * (1250 - place * 250)}];[item:107:${worth * (6 - place)}]`,
  })),
]);

export default { table: 'country_battle_reward', part: 3, rows } satisfies Table;
