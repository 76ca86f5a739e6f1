import type { Table } from '../data/tables';
import { gains } from './heroGrowth';

/** An advance adds the values that the hero begins with. */
export default { table: 'hero_evolve', part: 2, rows: gains(1) } satisfies Table;
