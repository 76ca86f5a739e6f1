import type { RowOf } from '../../src/config/loading/table';
import type { SummerHdVo } from '../../src/config/tables/activities';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';

/** Who plays on the summer beach: two pairs, each with a group of the campaign behind it. */
const guests: [model: number, group: number][] = [
  [12, 120],
  [17, 240],
  [27, 400],
  [108, 600],
];

const rows: RowOf<typeof SummerHdVo>[] = guests.map(([monster_model, monster_group], k) => {
  const reward = `[hd_item${k + 1}:-1:${10 - k * 2}];[copper:-1:${(k + 1) * 20000}]`;
  return {
    id: k + 1,
    monster_group,
    type: k + 1,
    reward,
    run_time: 1800,
    box_reward: `[hd_item${k + 2}:-1:2];[item:101:${(k + 1) * 5}]`,
    box_cost: `[gold:-1:${(k + 1) * 20}]`,
    reward_client: reward,
    monster_level: levelFor(monster_group),
    monster_model,
  };
});

export default { table: 'hd_summer_monster', part: 4, rows } satisfies Table;
