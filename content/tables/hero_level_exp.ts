import type { RowOf } from '../../src/config/loading/table';
import type { UpVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { LAST_LEVEL, lateLevel, qualities, upTo } from './heroGrowth';

/**
 * Experience for each level. It is the same for every grade, as heroes can hand their levels over. It fits what players
 * earn, so that the player's own level seldom stops a hero. From level 20 on, every tenth level needs another advance.
 */
const rows: RowOf<typeof UpVo>[] = qualities.flatMap((quality) =>
  upTo(LAST_LEVEL).map((level) => ({
    level,
    exp:
      level === LAST_LEVEL ? 0 : Math.round((20 + level ** 2.2) * lateLevel(level) * (1.25 + 0.05 * Math.sqrt(level))),
    quality,
    evolve_level: Math.max(0, Math.floor(level / 10) - 1),
  })),
);

export default { table: 'hero_level_exp', part: 2, rows } satisfies Table;
