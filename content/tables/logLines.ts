import type { RowOf } from '../../src/config/loading/table';
import type { RecordVo } from '../../src/config/tables/RecordDefinition';
import type { Table } from '../data/tables';

/**
 * What logs say of an event: the function and the kind of event in it, the text with its places, and the kinds of its
 * values.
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
