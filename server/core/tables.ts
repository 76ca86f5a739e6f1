import { joined } from '../../content/data/archive';
import { readTables } from '../../content/data/tables';
import type { RowOf } from '../../src/config/loading/table';

// The rules of the game: the same rows that the client gets, by the names of their columns.

/** By table, as they are written. Tests may put rows of their own in place. */
export const tables: Record<string, readonly object[]> = Object.fromEntries(
  joined(await readTables()).map(({ table, rows }) => [table, rows]),
);
const none: readonly object[] = [];

/** By table, what an empty cell is: 0 among numbers, '' among texts. A column that no row fills isn't there. */
const empty = Object.fromEntries(
  Object.entries(tables).map(([table, all]) => {
    const kinds = all.flatMap((row) => Object.entries(row)).filter(([, cell]) => cell !== undefined);
    return [table, Object.fromEntries(kinds.map(([column, cell]) => [column, typeof cell === 'number' ? 0 : '']))];
  }),
);
const whole = new WeakMap<readonly object[], readonly object[]>();

function read(table: string): readonly object[] {
  const all = tables[table] ?? none;
  let rows = whole.get(all);
  if (!rows) {
    const isFull = ([, cell]: [string, unknown]) => cell !== undefined;
    rows = all.map((row) => ({ ...empty[table], ...Object.fromEntries(Object.entries(row).filter(isFull)) }));
    whole.set(all, rows);
  }
  return rows;
}

type Whole<R> = { [Column in keyof R]-?: NonNullable<R[Column]> };
/** A row of the client's record class, as it is read here. */
export type Row<Vo> = Whole<RowOf<Vo>>;

interface Rows<R> {
  readonly all: readonly R[];
  /** The row with these values in the key columns. */
  find(...key: (string | number)[]): R | undefined;
}

/**
 * Rows of a table: `const drops = rows<Row<typeof DropVo>>('drop_list')`. Key columns are named after the table, if not
 * "id".
 */
export function rows<R extends object>(table: string, ...key: (keyof R & string)[]): Rows<Whole<R>> {
  const columns = key.length ? key : ['id' as keyof R];
  let known: readonly Whole<R>[] | undefined;
  let byKey = new Map<string, Whole<R>>();
  return {
    get all() {
      return read(table) as readonly Whole<R>[];
    },
    find(...values) {
      const all = read(table) as readonly Whole<R>[];
      if (known !== all) {
        known = all;
        byKey = new Map(known.map((row) => [columns.map((column) => row[column]).join('_'), row]));
      }
      return byKey.get(values.length > 1 ? values.join('_') : String(values[0]));
    },
  };
}

const tuning = rows<{ id: number; value: string }>('game_config');

/** A tuning value: a list or a price, as its reader knows. */
export const tunedText = (id: number): string => tuning.find(id)?.value ?? '';

/** A tuning value that is a number. */
export const tuned = (id: number): number => Number(tunedText(id));
