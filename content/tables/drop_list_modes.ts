import type { Table } from '../data/tables';
import { realmDrops } from './secretFinds';
import { towerDrops } from './stage_tower';

export default { table: 'drop_list', part: 2, rows: [...towerDrops, ...realmDrops] } satisfies Table;
