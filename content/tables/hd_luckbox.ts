import type { Huodong2Vo } from '../../src/activity/hub/tables';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

// Extra prizes for a number of draws at a wheel.

/**
 * Numbers of draws that bring a prize. Free draws are enough for the first three, even in the event's shortest turn;
 * server/activity/steps.test.ts plays all of them. The fourth needs some gold or a longer turn, the last one savings or
 * a recharge.
 */
const steps: [hall: number, steps: number[]][] = [
  [Halls.luckyBoxes, [1, 2, 3, 5, 10]],
  [Halls.luckyWheel, [1, 2, 3, 5, 10]],
  // Wheels with a higher price ask for fewer draws.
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
