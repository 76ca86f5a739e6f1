import type { RowOf } from '../../src/config/loading/table';
import type { RecordVo } from '../../src/config/tables/RecordDefinition';
import type { Table } from '../data/tables';

/**
 * A line of a log: the function, the kind of event in it, the text with places for values, and the kinds of these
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
