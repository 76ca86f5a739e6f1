import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { YewaiVo } from '../../src/modes/wilds/tables';
import type { Table } from '../data/tables';

/**
 * Depths and the player's level that each needs. The mines of each depth follow, by grade: the weight of their chance,
 * and the price.
 */
const depths: [name: string, lord_level: number][] = [
  ['浅坑', 1],
  ['老矿', 45],
  ['深井', 75],
  ['龙脉', 105],
];
const mines: [name: string, weight: number, gold: number][] = [
  ['青石', 50, 0],
  ['寒铁', 30, 20],
  ['赤铜', 15, 60],
  ['紫金', 5, 150],
];

/** Diggers also bring wood of the mine's grade. A player who robs them gets a fifth of the reward. */
const rows: RowOf<typeof YewaiVo>[] = depths.flatMap(([depth, lord_level], d) =>
  mines.map(([mine, weight, gold], m) => {
    const yields = (share: number) =>
      `${some({ iron: 50 * (d + 1) * (m + 1) * share })};[item:${1209 + m}:${(5 + d * 5) * share}]`;
    return {
      id: d * mines.length + m + 1,
      name: mine + depth,
      base_reward: yields(1),
      price: gold ? some({ gold }) : '',
      plunder_reward: yields(0.2),
      plunder: m === mines.length - 1 ? 0 : 3,
      weight,
      level_mine: d + 1,
      level_lord: String(lord_level),
    };
  }),
);

export default { table: 'wf_yewai', part: 3, rows } satisfies Table;
