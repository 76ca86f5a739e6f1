/*
 * Builds the rows of the summer beach: first the guests that cross the screen, then the chests.
 * Both share one table and one run of ids, so chests count on after the last guest. Guests have a
 * figure and a level, chests a price and a box reward.
 */
import { FREE, PAID } from '../../src/activity/festival/rules';
import type { SummerHdVo } from '../../src/activity/festival/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';

/**
 * Guests of the summer beach, from common and slow to rare and fast: the figure, seconds to cross the screen, and the
 * shells that it drops.
 */
const guests: [model: number, seconds: number, shells: number[]][] = [
  [1, 36, [3]],
  [12, 35, [4]],
  [27, 34, [2, 2]],
  [13, 33, [0, 3]],
  [17, 32, [0, 2, 1]],
  [10, 30, [0, 0, 3]],
  [30, 27, [0, 0, 2, 1]],
  [24, 24, [0, 0, 0, 2, 1]],
];
/**
 * The position in the list picks the shell, so zeros hold a place but drop out of the text: [0, 3]
 * gives "[hd_item2:-1:3]".
 */
const left = (shells: number[]): string =>
  shells.flatMap((count, k) => (count ? `[hd_item${k + 1}:-1:${count}]` : [])).join(';');

const chests = [
  { type: FREE, box_reward: some({ hd_item2: 3, advancePill: 2 }), box_cost: '' },
  { type: PAID, box_reward: some({ hd_item4: 3, hd_item5: 1, highToken: 1 }), box_cost: some({ gold: 60 }) },
];

const rows: RowOf<typeof SummerHdVo>[] = [
  ...guests.map(([monster_model, run_time, shells], k) => {
    const reward = `${left(shells)};${some({ hd_zhuanpan: 1 })}`;
    // Rarer guests stand for later places and so get their level from there: the first has 120,
    // the eighth 540.
    const place = 120 + k * 60;
    return {
      id: k + 1,
      monster_group: place,
      type: k < 5 ? 1 : 2,
      reward,
      run_time,
      reward_client: reward,
      monster_level: levelFor(place),
      monster_model,
    };
  }),
  ...chests.map((chest, k) => ({ id: guests.length + k + 1, run_time: 1800, ...chest })),
];

export default { table: 'hd_summer_monster', part: 4, rows } satisfies Table;
