/*
 * Flattens the monsters of the squads whose groups fill monster_group.ts.
 */
import type { Table } from '../data/tables';
import { squads } from './campaignFoes';

export default { table: 'monster_list', part: 3, rows: squads.flatMap(({ monsters }) => monsters) } satisfies Table;
