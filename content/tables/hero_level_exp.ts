import type { RowOf } from '../../src/config/loading/table';
import type { UpVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_LEVEL, lateLevel, percents, qualities, rising, upTo } from './heroGrowth';

/** Every tenth level is learnt for good, and raises all values. */
const learntAt = (level: number): string => (level % 10 ? '' : percents(rising(150, 1.25, level / 10)));

/** Better heroes learn a little slower. Every tenth level waits for an advance, from the twentieth on. */
const rows: RowOf<typeof UpVo>[] = qualities.flatMap((quality) =>
  upTo(LAST_LEVEL).map((level) => ({
    level,
    exp: level === LAST_LEVEL ? 0 : Math.round(((20 + level ** 2.2) * lateLevel(level) * (quality + 7)) / 10),
    quality,
    evolve_level: Math.max(0, Math.floor(level / 10) - 1),
    effect: learntAt(level),
  })),
);

export default { table: 'hero_level_exp', part: 2, rows } satisfies Table;
