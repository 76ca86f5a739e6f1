/*
 * Prices each level of a life star in stardust, for qualities 3 to 7. At quality 5, level 3 costs
 * 3 * 3 / 2 = 4.5, rounded up to 5.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { LifeStarLvVo } from '../../src/growth/lifeStars/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

const LAST = 50;

/** The last level has no price, as no level follows. */
const rows: RowOf<typeof LifeStarLvVo>[] = [3, 4, 5, 6, 7].flatMap((quality) =>
  upTo(LAST).map((level) => ({
    quality,
    level,
    str_consume: level < LAST ? some({ stardust: Math.ceil((level * (quality - 2)) / 2) }) : '',
  })),
);

export default { table: 'wf_star_level', part: 2, rows } satisfies Table;
