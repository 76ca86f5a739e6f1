import { joined } from '../../content/data/archive';
import { readTables } from '../../content/data/tables';

// The rules of the game: the same rows that the client gets, by the names of their columns. An empty cell may be absent.

/** By table. Tests may put rows of their own in place. */
export const tables: Record<string, readonly object[]> = Object.fromEntries(
  joined(await readTables()).map(({ table, rows }) => [table, rows]),
);

const none: readonly object[] = [];

export interface Rows<R> {
  readonly all: readonly R[];
  /** The row with these values in the key columns. */
  find(...key: (string | number)[]): R | undefined;
}

/** As in `const drops = rows<RowOf<typeof DropVo>>('drop_list')`. Key columns are named after the table, if not "id". */
export function rows<R extends object>(table: string, ...key: (keyof R & string)[]): Rows<R> {
  const columns = key.length ? key : ['id' as keyof R];
  let read: readonly R[] | undefined;
  let byKey = new Map<string, R>();
  return {
    get all() {
      return (tables[table] ?? none) as readonly R[];
    },
    find(...values) {
      if (read !== this.all) {
        read = this.all;
        byKey = new Map(read.map((row) => [columns.map((column) => row[column]).join('_'), row]));
      }
      return byKey.get(values.join('_'));
    },
  };
}

const tuning = rows<{ id: number; value: string }>('game_config');

/** A tuning value: a number, a list or a price, as its reader knows. */
export const tuned = (id: number): string => tuning.find(id)?.value ?? '';
