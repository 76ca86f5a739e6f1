import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { AvancedConsumeVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_STAGE, qualities, upTo } from './heroGrowth';

/**
 * Pills for an advance. The number rises quickly up to the twenty-fourth advance, and again for the last ones. It is
 * the same for every grade, as heroes can hand their advances over.
 */
const pillsFor = (advance: number): number =>
  (advance + Math.min(95, Math.max(0, advance - 12) * 8) + Math.max(0, advance - 27) * 18) *
  (1 + Number(advance > 1) + Number(advance > 8));

/** From the fifteenth on, every fifth advance also takes a spare hero. */
const rows: RowOf<typeof AvancedConsumeVo>[] = qualities.flatMap((quality) =>
  upTo(LAST_STAGE).map((level) => ({
    level,
    quality,
    consume: some({ advancePill: pillsFor(level) }),
    consume_card: level >= 15 && level % 5 === 0 ? 1 : 0,
    lord_level: level * 5,
  })),
);

export default { table: 'hero_evolve_consume', part: 2, rows } satisfies Table;
