import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { DropVo } from '../../src/config/tables/DropDefinition';
import type { Table } from '../data/tables';
import { equipId, gradesOf, piecesOf, stages } from './equipList';
import { seasons } from './itemSeries';

type Drop = RowOf<typeof DropVo>;

/** One of the rewards, all equally likely unless they have weights. */
export const oneOf = (id: number, rewards: string[], weights: number[] = [], pro = 100): Drop => ({
  id,
  pro,
  random_reward: rewards.map((reward, k) => `${reward},${weights[k] ?? 1}`).join(';'),
  client_reward: rewards.slice(0, 4).join(';'),
});

/** Equipment of a stage and grade: the drop has the number of the grade's and stage's pieces without mold and slot. */
const equipment = stages.flatMap((stage) =>
  gradesOf(stage).map((quality) => oneOf(equipId(quality, stage, 0, 0), piecesOf(quality, stage))),
);

/** What the boxes of the seasons hold: gifts that suit any moment, a little more of them as the year goes on. */
const boxes = seasons.map((_, k) => {
  const gifts = [
    some({ copper: 50000 + k * 5000 }),
    some({ trainingPill: 20 + k }),
    some({ refiningStone: 20 + k }),
    some({ starStone: 5 + Math.floor(k / 3) }),
    some({ gold: 100 + k * 10 }),
  ];
  return oneOf(401 + k, gifts, [30, 25, 25, 15, 5]);
});

/** Wishes on the tree, one on each of its ten branches. */
const wishes = [
  some({ highToken: 1 }),
  some({ starStone: 10 }),
  some({ gold: 100 }),
  some({ advancePill: 10 }),
  some({ copper: 100000 }),
  some({ anyJade: 1 }),
  some({ trainingPill: 50 }),
  some({ gold: 500 }),
  some({ gemChest: 1 }),
  some({ starIron: 20 }),
];
const tree: Drop = { ...oneOf(204, wishes), client_reward: wishes.join(';') };

export default { table: 'drop_list', part: 2, rows: [tree, ...boxes, ...equipment] } satisfies Table;
