import type { Table } from '../data/tables';
import { gains } from './heroGrowth';

/** Seven levels add about the values that the hero begins with. */
export default { table: 'hero_level_effect', part: 2, rows: gains(0.15) } satisfies Table;
