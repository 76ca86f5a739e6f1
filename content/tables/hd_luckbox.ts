import type { Huodong2Vo } from '../../src/activity/hub/tables';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

// Further prizes for a number of draws at a wheel.

/**
 * Free draws are enough for the first three steps, also in the shortest turn of the event: server/activity/steps.test.ts plays
 * them all. The fourth is near for who has some gold left, or plays a longer turn, and the last for who saves up or recharges.
 */
const steps: [hall: number, steps: number[]][] = [
  [Halls.luckyBoxes, [1, 2, 3, 5, 10]],
  [Halls.luckyWheel, [1, 2, 3, 5, 10]],
  // The dearer a spin, the fewer are asked for.
  [Halls.newYearWheel, [2, 4, 7, 20, 50]],
  [Halls.lanternWheel, [2, 4, 7, 18, 35]],
  [Halls.flowerWheel, [2, 4, 7, 16, 28]],
  [Halls.moonWheel, [2, 4, 7, 15, 22]],
  [Halls.springWheel, [1, 3, 6, 15, 40]],
  [Halls.summerWheel, [1, 3, 6, 12, 25]],
  [Halls.autumnWheel, [1, 3, 6, 10, 20]],
  [Halls.winterWheel, [1, 3, 6, 9, 15]],
];

const rows = steps.flatMap(([hall, draws], place) =>
  draws.map(
    (times, k): RowOf<typeof Huodong2Vo> => ({
      id: place * draws.length + k + 1,
      shop_id: hall,
      times,
      reward: some({ highToken: k + 1, starStone: (k + 1) * 10 }),
    }),
  ),
);

export default { table: 'hd_luckbox', part: 4, rows } satisfies Table;
