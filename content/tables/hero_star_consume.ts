import type { RowOf } from '../../src/config/loading/table';
import type { StarConsumeVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_STAR, upTo } from './heroGrowth';

/** An attempt takes some stones and adds as many points: every star takes five more than the last, from the eighth on twenty. */
const rows: RowOf<typeof StarConsumeVo>[] = upTo(LAST_STAR).map((level) => ({
  level,
  consume: `[item:102:${Math.ceil(level / 5)}]`,
  blessing: level * 5 + Math.max(0, level - 7) * 15,
  lord_level: 10 + level * 5,
}));

export default { table: 'hero_star_consume', part: 2, rows } satisfies Table;
