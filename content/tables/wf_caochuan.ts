import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { BoatVo } from '../../src/modes/boats/tables';
import type { Table } from '../data/tables';

/**
 * Waters and the player's level that each needs. The boats of each water follow, by grade: how often others can rob the
 * boat, minutes on the way, and the price.
 */
const waters: [name: string, lord_level: number][] = [
  ['溪口', 1],
  ['江心', 45],
  ['海门', 75],
  ['远洋', 105],
];
const boats: [name: string, fire_times: number, minutes: number, gold: number][] = [
  ['乌篷船', 3, 5, 0],
  ['双桅船', 3, 8, 20],
  ['楼船', 2, 10, 60],
  ['宝船', 0, 15, 150],
];

/** A boat carries the fish of its own grade. */
const rows: RowOf<typeof BoatVo>[] = waters.flatMap(([water, lord_level], w) =>
  boats.map(([boat, fire_times, minutes, gold], b) => ({
    id: w * boats.length + b + 1,
    name: water + boat,
    base_reward: `${some({ arrow: 100 * (w + 1) * (b + 2) })};[item:${1205 + b}:${minutes + w * 3}]`,
    fire_times,
    price: gold ? some({ gold }) : '',
    level_escort: w + 1,
    level_lord: String(lord_level),
    navigate: minutes * 60,
  })),
);

export default { table: 'wf_caochuan', part: 3, rows } satisfies Table;
