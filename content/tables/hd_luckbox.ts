import type { Huodong2Vo } from '../../src/activity/chance/tables';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

// Extra prizes for a number of draws at a wheel.

/**
 * Numbers of draws that bring a prize. Free draws are enough for the first four, even in the event's shortest turn;
 * server/activity/steps.test.ts plays all of them. The fifth needs savings or a recharge.
 */
const steps: [hall: number, steps: number[]][] = [
  [Halls.luckyBoxes, [1, 2, 3, 4, 10]],
  [Halls.luckyWheel, [1, 2, 3, 4, 10]],
  // Wheels with a higher price ask for fewer draws.
  [Halls.newYearWheel, [1, 3, 5, 7, 50]],
  [Halls.lanternWheel, [2, 4, 7, 13, 35]],
  [Halls.flowerWheel, [1, 3, 5, 7, 28]],
  [Halls.moonWheel, [1, 3, 5, 7, 22]],
  [Halls.springWheel, [1, 3, 5, 7, 40]],
  [Halls.summerWheel, [1, 3, 5, 7, 25]],
  [Halls.autumnWheel, [1, 3, 5, 7, 20]],
  [Halls.winterWheel, [1, 3, 5, 7, 15]],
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
