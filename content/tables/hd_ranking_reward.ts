import { Boards } from '../../src/config/boards';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { HDRankRewardVo } from '../../src/config/tables/HDRankRewardDefinition';
import type { Table } from '../data/tables';
import { boardIds } from './hd_ranking';

type Reward = RowOf<typeof HDRankRewardVo>;

const PICTURE = 1;
const first = ['1,1', '2,2', '3,3', '4,10', '11,20'];
const bands = [...first, '21,50', '51,100'];
const captions = ['魁首', '榜眼', '探花'];

/** Rewards of a ranking. `worth` is the first place's gold. The first three places also have a title and a picture. */
const board = (ranking_id: number, worth: number, places = bands): Reward[] =>
  places.map((condition, k) => {
    const tokens = some({ highToken: Math.ceil(10 / (k + 1)) });
    return {
      id: k + 1,
      ranking_id,
      condition,
      reward: `${some({ gold: Math.round(worth / (k + 1)) })};${tokens};${some({ starStone: Math.ceil(60 / (k + 1)) })}`,
      ...(captions[k] && { name: captions[k], extra_reward: tokens, pic_type: PICTURE, pic: 'vip_zhaomuling' }),
    };
  });

/**
 * The fewest spins or recruits for each place in the wheels' ranking. They are so few that the podium is full after the
 * first days.
 */
const spins = [60, 40, 30, 20, 15, 5];

const rows: Reward[] = [
  ...boardIds.flatMap((id, k) => board(id, 1000 + k * 200)),
  ...[Boards.honour, Boards.trial, Boards.climbing, Boards.yearBeast, Boards.peak].flatMap((id) => board(id, 1500)),
  // The client shows all places after the twentieth as one.
  ...board(Boards.wheels, 1500, [...first, '21,100']).map((place, k) => ({ ...place, value: spins[k] })),
];

export default { table: 'hd_ranking_reward', part: 4, rows } satisfies Table;
