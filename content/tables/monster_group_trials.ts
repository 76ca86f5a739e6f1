/*
 * Takes the groups from the joined list in monster_list_trials.ts.
 */
import type { Table } from '../data/tables';
import { squads } from './monster_list_trials';

export default { table: 'monster_group', part: 3, rows: squads.map(({ group }) => group) } satisfies Table;
