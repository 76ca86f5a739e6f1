/*
 * Lists what the countries' war pays, after a round by result and after a season by place. Each
 * board in `boards` contributes both sorts of rows, and its `worth` multiplies the amounts.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { FIGHTERS, KILL, LOST, PEOPLE, ROUND, SEASON, WON } from '../../src/country/war/rules';
import type { CountryWarRewardVo } from '../../src/country/war/tables';
import type { Table } from '../data/tables';

/** The share of the full reward for each result of a match. */
const shares: Record<number, number> = { [WON]: 1, [LOST]: 0.5, [KILL]: 0.1 };
/** The rankings of a season. */
const boards = [
  { type: PEOPLE, results: [WON, LOST], worth: 1 },
  { type: FIGHTERS, results: [WON, LOST, KILL], worth: 2 },
];

/**
 * The meaning of reward_type depends on period_type: a result for ROUND, a place from 1 to 4 for
 * SEASON. With a worth of 2, a KILL pays 20 honour and 40 devote, and first place 1000 gold.
 */
const rows = boards.flatMap(({ type, results, worth }): RowOf<typeof CountryWarRewardVo>[] => [
  ...results.map((reward_type) => ({
    type,
    period_type: ROUND,
    reward_type,
    reward: some({ honour: 100 * worth * shares[reward_type], devote: 200 * worth * shares[reward_type] }),
  })),
  ...[1, 2, 3, 4].map((place) => ({
    type,
    period_type: SEASON,
    reward_type: place,
    reward: some({
      gold: worth * (600 - place * 100),
      devote: worth * (1250 - place * 250),
      highToken: worth * (6 - place),
    }),
  })),
]);

export default { table: 'country_battle_reward', part: 3, rows } satisfies Table;
