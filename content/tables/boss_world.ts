/*
 * Gives each of twenty levels a group of opponents and a table row, which share the number
 * `FIRST_GROUP + level`.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { WorldBossVo } from '../../src/modes/bosses/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { alone } from './trials';

const FIRST_GROUP = 2440;
export const worldLevels = upTo(20);
/** The boss that a whole server fights. */
export const worldBosses = worldLevels.map((level) => alone(FIRST_GROUP + level, 100 + level, 40 + level * 55, 200));

/**
 * Level 3 has group 2443 and brings 26 gold and 5 starIron.
 */
const rows: RowOf<typeof WorldBossVo>[] = worldLevels.map((level) => ({
  id: level,
  boss_level: level,
  monster_group: FIRST_GROUP + level,
  reward: some({ gold: 20 + level * 2, starIron: 2 + level }),
}));

export default { table: 'boss_world', part: 3, rows } satisfies Table;
