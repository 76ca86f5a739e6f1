/*
 * Turns the tiers of three contest boards into rows of hd_ranking_reward, the table that
 * hd_ranking_reward.ts also fills. Each tier becomes one row with its range of places as the
 * condition and its medals first in the reward.
 */
import { Boards } from '../../src/config/boards';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { HDRankRewardVo } from '../../src/config/tables/HDRankRewardDefinition';
import type { Table } from '../data/tables';

// A player finds some 840 medals a week in boxes. The champion of the final gets as many again.

/** First and last place, medals, and other rewards. */
type Tier = [first: number, last: number, medals: number, more?: string];

/**
 * Within a board the tiers follow each other without gap or overlap, so a place matches one tier
 * at most. Places after the last tier get no row.
 */
const boards: Record<number, Tier[]> = {
  [Boards.preliminary]: [
    [1, 1, 420, some({ anyJade: 3 })],
    [2, 2, 360, some({ anyJade: 2 })],
    [3, 3, 300, some({ anyJade: 2 })],
    [4, 8, 240, some({ anyJade: 1 })],
    [9, 16, 180, some({ betTicket: 5 })],
    [17, 30, 90],
    [31, 100, 45],
  ],
  [Boards.final]: [
    [1, 1, 840, some({ anyJade: 5, gold: 500 })],
    [2, 2, 600, some({ anyJade: 3, gold: 300 })],
    [3, 4, 400, some({ anyJade: 2, gold: 200 })],
    [5, 8, 240, some({ anyJade: 1 })],
    [9, 16, 120],
  ],
  [Boards.seats]: [
    [1, 1, 60, some({ gold: 100 })],
    [2, 2, 50, some({ gold: 80 })],
    [3, 3, 45, some({ gold: 60 })],
    [4, 8, 36, some({ gold: 40 })],
    [9, 16, 24, some({ gold: 20 })],
    [17, 24, 15],
  ],
};

/**
 * Ids start at 1 again for each board, so a row is known only by ranking_id and id together.
 * Object keys are strings, hence Number(board).
 */
const rows: RowOf<typeof HDRankRewardVo>[] = Object.entries(boards).flatMap(([board, tiers]) =>
  tiers.map(([first, last, medals, more], k) => ({
    id: k + 1,
    ranking_id: Number(board),
    condition: `${first},${last}`,
    reward: `${some({ ms_medal: medals })}${more ? `;${more}` : ''}`,
  })),
);

export default { table: 'hd_ranking_reward', part: 4, rows } satisfies Table;
