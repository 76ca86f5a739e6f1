import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { StarConsumeVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_STAR, upTo } from './heroGrowth';

/**
 * Each star takes five stones more than the last, from the eighth on nineteen more, and the last ones a little more
 * still.
 */
const stonesFor = (star: number): number => star * 5 + Math.max(0, star - 7) * 14 + Math.max(0, star - 17) * 20;
/** How many attempts a star takes, each with some stones that add as many points: nobody has to watch them for long. */
const ATTEMPTS = 20;

const rows: RowOf<typeof StarConsumeVo>[] = upTo(LAST_STAR).map((level) => ({
  level,
  consume: some({ starStone: Math.ceil(stonesFor(level) / ATTEMPTS) }),
  blessing: stonesFor(level),
  lord_level: 10 + level * 5,
}));

export default { table: 'hero_star_consume', part: 2, rows } satisfies Table;
