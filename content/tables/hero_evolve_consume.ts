import type { RowOf } from '../../src/config/loading/table';
import type { AvancedConsumeVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_STAGE, qualities, upTo } from './heroGrowth';

/** Every fifth advance from the fifteenth on takes a spare hero as well. */
const rows: RowOf<typeof AvancedConsumeVo>[] = qualities.flatMap((quality) =>
  upTo(LAST_STAGE).map((level) => ({
    level,
    quality,
    consume: `[item:101:${(level + Math.min(110, Math.max(0, level - 12) * 8)) * Math.ceil((quality - 1) / 2)}]`,
    consume_card: level >= 15 && level % 5 === 0 ? 1 : 0,
    lord_level: level * 5,
  })),
);

export default { table: 'hero_evolve_consume', part: 2, rows } satisfies Table;
