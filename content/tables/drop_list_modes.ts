import type { Table } from '../data/tables';
import { realmDrops } from './secretFinds';
import { towerDrops } from './stage_tower';
import { destinyDrops } from './wf_destiny';

export default { table: 'drop_list', part: 2, rows: [...towerDrops, ...destinyDrops, ...realmDrops] } satisfies Table;
