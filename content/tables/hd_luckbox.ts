import type { Huodong2Vo } from '../../src/activity/hub/tables';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

// Further prizes for a number of draws at a wheel.

/** The first three are reached by whoever plays on most days of the event; for the others one has to recharge. */
const boxes = [Halls.luckyBoxes, Halls.luckyWheel].map((hall) => ({ hall, steps: [1, 2, 3, 20, 60] }));

/**
 * Gold that a player may turn a wheel for, and the price of a spin by hall. Free spins are enough for the first gift. The timed
 * wheels last half as long.
 */
const gold = [300, 2500, 5000, 10_000, 20_000];
const prices: [hall: number, price: number, share: number][] = [
  [81, 100, 1],
  [82, 200, 1],
  [83, 300, 1],
  [112, 500, 1],
  [88, 100, 0.5],
  [89, 200, 0.5],
  [90, 300, 0.5],
  [91, 500, 0.5],
];
const wheels = prices.map(([hall, price, share]) => ({
  hall,
  steps: gold.map((sum) => Math.ceil((sum * share) / price)),
}));

const rows = [...boxes, ...wheels].flatMap(({ hall, steps }, box) =>
  steps.map(
    (times, k): RowOf<typeof Huodong2Vo> => ({
      id: box * steps.length + k + 1,
      shop_id: hall,
      times,
      reward: some({ highToken: k + 1, starStone: (k + 1) * 10 }),
    }),
  ),
);

export default { table: 'hd_luckbox', part: 4, rows } satisfies Table;
