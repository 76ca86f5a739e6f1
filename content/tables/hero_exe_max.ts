import type { RowOf } from '../../src/config/loading/table';
import type { RefiningMaxVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_LEVEL, qualities } from './heroGrowth';

/** The limit of training rises with every ten levels of the player, and is higher for higher grades. */
const LEVELS_PER_BAND = 10;

const rows: RowOf<typeof RefiningMaxVo>[] = qualities.flatMap((quality) =>
  Array.from({ length: LAST_LEVEL / LEVELS_PER_BAND }, (_, band) => {
    const most = (band + 1) * quality * 4;
    return {
      id: quality * 100 + band + 1,
      quality,
      act_max: most,
      def_max: most,
      m_def_max: most,
      hp_max: most,
      lord_level: Math.max(1, band * LEVELS_PER_BAND),
    };
  }),
);

export default { table: 'hero_exe_max', part: 2, rows } satisfies Table;
