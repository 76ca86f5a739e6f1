import type { RowOf } from '../../src/config/loading/table';
import type { TaskBoxVo } from '../../src/config/tables/goals';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

type Box = RowOf<typeof TaskBoxVo>;

/** Ways with chests. The paid one runs beside the free one: chests of one place open together. */
const ACHIEVEMENTS = 2;
const FREE = 3;
export const PAID = 4;
const BEAST = 9;

/** A chest's number ends with its place. */
const way = (type: number, count: number, boxOf: (place: number) => Box): Box[] =>
  upTo(count).map((level) => ({ id: type * 100 + level, type, level, ...boxOf(level) }));

const PLACES = 30;
const isMilestone = (place: number): number => Number(place % 5 === 0);

const rows: Box[] = [
  ...way(ACHIEVEMENTS, 30, (level) => ({
    value: 40 + level * 10,
    reward: `[gold:-1:${50 + level * 10}];[item:107:${1 + Math.floor(level / 5)}]`,
  })),
  ...way(FREE, PLACES, (place) => ({
    value: place * 80,
    tab: isMilestone(place),
    reward: isMilestone(place) ? `[item:107:${Math.ceil(place / 10)}]` : `[item:104:${20 + place * 2}]`,
  })),
  ...way(PAID, PLACES, (place) => ({
    value: place * 80,
    tab: isMilestone(place),
    reward: isMilestone(place)
      ? `[item:107:${3 + place / 5}];[gold:-1:${200 + place * 10}]`
      : `[item:101:${5 + place}];[item:102:${5 + place}]`,
  })),
  ...way(BEAST, 5, (level) => ({
    value: level * 5,
    reward: `[item:107:${level}];[hd_paozhang1:-1:${level * 2}]`,
  })),
];

export default { table: 'task_box', part: 2, rows } satisfies Table;
