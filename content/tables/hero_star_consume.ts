import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { StarConsumeVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_STAR, upTo } from './heroGrowth';

/**
 * Stones for a star. From one star to the next the number rises by 5, from the eighth on by 19, and from the eighteenth
 * on by 39.
 */
const stonesFor = (star: number): number => star * 5 + Math.max(0, star - 7) * 14 + Math.max(0, star - 17) * 20;
/**
 * Number of attempts that a star takes. Each attempt takes some stones and adds as many points, so a star is soon done.
 */
const ATTEMPTS = 20;

const rows: RowOf<typeof StarConsumeVo>[] = upTo(LAST_STAR).map((level) => ({
  level,
  consume: some({ starStone: Math.ceil(stonesFor(level) / ATTEMPTS) }),
  blessing: stonesFor(level),
  lord_level: 10 + level * 5,
}));

export default { table: 'hero_star_consume', part: 2, rows } satisfies Table;
