import { joined } from '../../content/data/archive';
import { readTables } from '../../content/data/tables';

// The rules of the game: the same rows that the client gets, by the names of their columns. An empty cell may be absent.

/** By table. Tests may put rows of their own in place. */
export const tables: Record<string, readonly object[]> = Object.fromEntries(
  joined(await readTables()).map(({ table, rows }) => [table, rows]),
);

const none: readonly object[] = [];

/** A cell of its key is never empty. */
type Keyed<R, K extends keyof R> = R & { [Column in K]-?: NonNullable<R[Column]> };

export interface Rows<R> {
  readonly all: readonly R[];
  /** The row with these values in the key columns. */
  find(...key: (string | number)[]): R | undefined;
}

/** As in `const drops = rows<RowOf<typeof DropVo>>('drop_list')`. Key columns are named after the table, if not "id". */
export function rows<R extends object, K extends keyof R = 'id' & keyof R>(
  table: string,
  ...key: (keyof R & string)[]
): Rows<Keyed<R, K>> {
  const columns = key.length ? key : ['id' as keyof R];
  let read: readonly Keyed<R, K>[] | undefined;
  let byKey = new Map<string, Keyed<R, K>>();
  return {
    get all() {
      return (tables[table] ?? none) as readonly Keyed<R, K>[];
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
