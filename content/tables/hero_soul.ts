import type { RowOf } from '../../src/config/loading/table';
import type { SoulVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { attributes, percents, qualities, RANKS, rising } from './heroGrowth';

/** The first souls: name, the star that opens it, and the attribute that it raises. */
const first: [name: string, star_lv: number, key: string][] = [
  ['初明', 3, 'hp'],
  ['映水', 6, 'def'],
];
/** Later souls. From the eighth star on, each star opens a rank of one of them, which raises all values. */
const later = ['照壁', '破云', '引潮', '满天', '不落', '永辉'];
const RANKS_EACH = 3;
/** The last star that opens no rank. */
const UNRANKED_STARS = 7;

const rows: RowOf<typeof SoulVo>[] = qualities.flatMap((quality) => [
  ...first.map(([name, star_lv, key], k) => ({
    id: quality * 100 + k + 1,
    name,
    quality,
    star_lv,
    effect: attributes({ [`${key}_percent`]: quality * 50 + star_lv * 10 }),
  })),
  ...later.flatMap((name, k) =>
    RANKS.slice(0, RANKS_EACH).map((rank, n) => {
      const star_lv = UNRANKED_STARS + k * RANKS_EACH + n + 1;
      return {
        id: quality * 100 + star_lv,
        name: name + rank,
        quality,
        star_lv,
        effect: percents(rising(500 + quality * 20, 1.15, star_lv - UNRANKED_STARS)),
      };
    }),
  ),
]);

export default { table: 'hero_soul', part: 2, rows } satisfies Table;
