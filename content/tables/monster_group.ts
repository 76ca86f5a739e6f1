/*
 * Takes the groups of the same squads whose monsters fill monster_list.ts.
 */
import type { Table } from '../data/tables';
import { squads } from './campaignFoes';

export default { table: 'monster_group', part: 3, rows: squads.map(({ group }) => group) } satisfies Table;
