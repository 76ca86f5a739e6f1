import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { DropVo } from '../../src/config/tables/DropDefinition';
import type { Table } from '../data/tables';
import { equipId, gradesOf, piecesOf, stages } from './equipList';
import { seasons } from './itemSeries';

type Drop = RowOf<typeof DropVo>;

/** A drop that gives one of the rewards. All have the same chance, unless they have weights. */
export const oneOf = (id: number, rewards: string[], weights: number[] = [], pro = 100): Drop => ({
  id,
  pro,
  random_reward: rewards.map((reward, k) => `${reward},${weights[k] ?? 1}`).join(';'),
  client_reward: rewards.slice(0, 4).join(';'),
});

/** Drops of equipment of a stage and grade. Their numbers are those of equipment without mold and slot. */
const equipment = stages.flatMap((stage) =>
  gradesOf(stage).map((quality) => oneOf(equipId(quality, stage, 0, 0), piecesOf(quality, stage))),
);

/** Contents of the seasons' boxes. Later boxes of the year hold a little more. */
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

/** Wishes on the ten branches of the tree. */
const wishes = [
  some({ highToken: 1 }),
  some({ starStone: 10 }),
  some({ refiningStone: 30 }),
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
