import type { RowOf } from '../../src/config/loading/table';
import type { WorldBossVo } from '../../src/config/tables/bosses';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { alone } from './trials';

const FIRST_GROUP = 2440;
export const worldLevels = upTo(20);
/** The whole server fights it. */
export const worldBosses = worldLevels.map((level) => alone(FIRST_GROUP + level, 100 + level, 40 + level * 55, 200));

const rows: RowOf<typeof WorldBossVo>[] = worldLevels.map((level) => ({
  id: level,
  boss_level: level,
  monster_group: FIRST_GROUP + level,
  reward: `[gold:-1:${200 + level * 20}];[item:107:${1 + Math.floor(level / 5)}];[item:306:${level * 5}]`,
}));

export default { table: 'boss_world', part: 3, rows } satisfies Table;
