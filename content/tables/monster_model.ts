import type { Table } from '../data/tables';
import { models } from './monsters';

export default { table: 'monster_model', part: 2, rows: models } satisfies Table;
