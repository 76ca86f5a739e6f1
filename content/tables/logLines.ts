import type { RowOf } from '../../src/config/loading/table';
import type { RecordVo } from '../../src/config/tables/RecordDefinition';
import type { Table } from '../data/tables';

/**
 * What logs say of an event: the function and the kind of event in it, the text with its places, and the kind of each
 * value: 1 rewards, 2 boat, 3 mine, 5 hero, 9 as it came (names of players), 11 date, 16 city, 18 link to a garden, 20
 * item ...
 */
export type Line = [id: number, fun: number, type: number, txt: string, client?: string];

export function logTable(lines: Line[]): Table {
  const rows: RowOf<typeof RecordVo>[] = lines.map(([id, fun, type, txt, client]) => ({
    id,
    function: fun,
    type,
    txt,
    client,
  }));
  return { table: 'wf_log', part: 2, rows };
}
