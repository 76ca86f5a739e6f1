import type { RowOf } from '../../src/config/loading/table';
import type { HeroAwakenSoarVo } from '../../src/growth/awakening/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { spread } from './worth';

const LAST = 10;

/** Every level needs another layer of awakening. `effect` is the sum of all levels so far. */
const rows: RowOf<typeof HeroAwakenSoarVo>[] = [6, 7, 8].flatMap((quality) =>
  upTo(LAST).map((level) => ({
    id: quality * 100 + level,
    quality,
    level,
    level_max: Number(level === LAST),
    need_awaken: level * 5,
    cost_hero: level < 4 ? 1 : 2,
    cost_hero_awaken: level * 5,
    effect: spread(200 * (quality - 4) * level * (level + 1)),
  })),
);

export default { table: 'hero_soar', part: 2, rows } satisfies Table;
