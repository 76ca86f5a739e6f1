import type { RowOf } from '../../src/config/loading/table';
import type { EmailVo } from '../../src/social/email/tables';
import type { Table } from '../data/tables';

/** A letter from the game. `client` tells the kinds of the values in its text, as in log lines. */
type Letter = [id: number, title: string, intro: string, client?: string];

export function letterTable(letters: Letter[]): Table {
  const rows: RowOf<typeof EmailVo>[] = letters.map(([id, title, intro, client]) => ({
    id,
    type: 1,
    title,
    intro,
    client,
  }));
  return { table: 'email', part: 3, rows };
}
