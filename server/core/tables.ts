import { joined, readTables } from '../../content/data/tables';
import type { HasColumns, RowOf } from '../../src/config/loading/table';

// The rules of the game: the same rows that the client gets, by the names of their columns.

/** Rows by table, as content/tables/ has them. Tests may replace them. */
export const tables: Record<string, readonly object[]> = Object.fromEntries(
  joined(await readTables()).map(({ table, rows }) => [table, rows]),
);
const none: readonly object[] = [];

/**
 * What empty cells stand for, by table and column: 0 among numbers, '' among texts. Columns that no row fills are
 * missing.
 */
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
export type Row<Vo extends HasColumns> = Whole<RowOf<Vo>>;

interface Rows<R> {
  readonly all: readonly R[];
  /** The row with these values in the key columns. */
  find(...key: (string | number)[]): R | undefined;
}

/**
 * Rows of a table: `const drops = rows<Row<typeof DropVo>>('drop_list')`. Name its key columns behind the table, unless
 * the key is "id".
 */
export function rows<R extends object>(table: string, ...key: (keyof R & string)[]): Rows<Whole<R>> {
  const columns = key.length ? key : ['id' as keyof R & string];
  let known: readonly object[] | undefined;
  let byKey: Branch<Whole<R>> = new Map();
  return {
    get all() {
      return read(table) as readonly Whole<R>[];
    },
    find(...values) {
      const all = tables[table] ?? none;
      if (known !== all) {
        known = all;
        byKey = branched(read(table) as readonly Whole<R>[], columns);
      }
      let found: Branch<Whole<R>> | Whole<R> | undefined = byKey;
      for (const value of values) found = (found as Branch<Whole<R>> | undefined)?.get(keyOf(value));
      return values.length === columns.length ? (found as Whole<R> | undefined) : undefined;
    },
  };
}

/**
 * Rows by their first key column, within that by the second, and so on. This is quick, as each hero's power reads
 * hundreds of rows.
 */
type Branch<R> = Map<unknown, Branch<R> | R>;

/** Numbers may come as text. */
const keyOf = (value: unknown): unknown =>
  typeof value === 'string' && value && Number(value) >= 0 ? Number(value) : value;

function branched<R extends object>(all: readonly R[], columns: readonly (keyof R)[]): Branch<R> {
  const root: Branch<R> = new Map();
  const last = columns.length - 1;
  for (const row of all) {
    let branch = root;
    for (const column of columns.slice(0, last)) {
      const key = keyOf(row[column]);
      if (!branch.has(key)) branch.set(key, new Map());
      branch = branch.get(key) as Branch<R>;
    }
    branch.set(keyOf(row[columns[last]]), row);
  }
  return root;
}

const tuning = rows<{ id: number; value: string }>('game_config');

/** A tuning value as text, such as a list or a price. */
export const tunedText = (id: number): string => tuning.find(id)?.value ?? '';

/** A tuning value that is a number. */
export const tuned = (id: number): number => Number(tunedText(id));
