/*
 * Flattens the monsters of the foes whose groups fill monster_group_realm.ts.
 */
import type { Table } from '../data/tables';
import { realmFoes } from './realmFoes';

export default { table: 'monster_list', part: 3, rows: realmFoes.flatMap(({ monsters }) => monsters) } satisfies Table;
