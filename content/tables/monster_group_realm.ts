/*
 * Takes the groups of the same foes whose monsters fill monster_list_realm.ts.
 */
import type { Table } from '../data/tables';
import { realmFoes } from './realmFoes';

export default { table: 'monster_group', part: 3, rows: realmFoes.map(({ group }) => group) } satisfies Table;
