import type { RowOf } from '../../src/config/loading/table';
import type { LordVo } from '../../src/player/tables';
import type { Table } from '../data/tables';
import { LAST_LEVEL, lateLevel, upTo } from './heroGrowth';

/** The player's own levels, and the values that the lord adds in fights. */
const rows: RowOf<typeof LordVo>[] = upTo(LAST_LEVEL).map((level) => ({
  id: level,
  level,
  exp: level === LAST_LEVEL ? 0 : Math.round((60 + 12 * level ** 1.6) * lateLevel(level)),
  att: 50 + level * 20,
  hit: level * 10,
  crt: level * 5,
  att_add: level * 5,
  skill_add: level * 5,
  fighting: 100 + level * 50,
  fury_speed: 10 + Math.floor(level / 20),
  // The first fights are short. So lords have energy for their first beast at once, until fights last longer.
  fury_base: Math.max(0, 50 - Math.round(1.5 * level)),
}));

export default { table: 'lord', part: 2, rows } satisfies Table;
