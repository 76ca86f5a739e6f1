import { gameData } from './gameData';

/** One column: how its text becomes the field's value, and its name where that differs from the field's. */
export interface Column<T, From extends string | undefined = string | undefined> {
  read(text: string): T;
  from?: From;
}

/** A number; an empty or absent cell is 0. */
export const num: Column<number, undefined> = { read: Number };
export const text: Column<string, undefined> = { read: String };
/** A field that bears another name than its column: `heroId: from('id', num)`. */
export const from = <T, N extends string>(column: N, kind: Column<T>): Column<T, N> => ({ ...kind, from: column });

type Columns = Record<string, Column<any>>;
type Fields<C extends Columns> = { [K in keyof C]: C[K] extends Column<infer T> ? T : never };

/** What a table's source in content/ writes for a row: the columns by their own names. */
export type RowOf<V> = V extends { readonly columns: infer C extends Columns }
  ? {
      [K in keyof C & string as C[K] extends Column<any, infer N> ? (N extends string ? N : K) : K]?: ReturnType<
        C[K]['read']
      >;
    }
  : never;

type RecordClass<R extends object = object> = { new (): R; readonly columns: Columns };

/**
 * Base of a record class whose fields come from columns:
 * `class GoodsVo extends record({ coding: text, quality: num }) { num = 0; }`
 */
export function record<C extends Columns>(columns: C): { new (): Fields<C>; readonly columns: C } {
  return class {
    static readonly columns = columns;
  } as any;
}

/**
 * Base of a table class: reads its rows once, when its instance is first asked for.
 * `class GoodsDefinition extends table('goods', GoodsVo, 'coding') { static get instance() { return single(GoodsDefinition); } }`
 * Several key fields are joined by "_"; of two rows with one key the later one counts.
 */
export function table<R extends object>(name: string, Vo: RecordClass<R>, ...key: (keyof R & string)[]) {
  return class Table {
    /** Stored rows by key: shared by everybody, only to be read. Whole-number keys come first, in rising order. */
    readonly list: Record<string, R> = {};

    constructor() {
      for (const row of readRows(name, Vo)) this.list[keyOf(row, key)] = row;
    }

    /** The stored row, or nothing. */
    find(...values: (string | number)[]): R | undefined {
      return this.list[values.join('_')];
    }

    /** A copy that belongs to the caller; an empty record when there is no such row. */
    getVo(...values: (string | number)[]): R {
      return copyOf(Vo, this.find(...values));
    }

    /** All stored rows, in the order of their keys. */
    get rows(): R[] {
      return Object.values(this.list);
    }
  };
}

const keyOf = (row: object, key: string[]): string => key.map((field) => (row as any)[field]).join('_');

/** The rows of a table in file order, as records. */
export function readRows<R extends object>(name: string, Vo: RecordClass<R>): R[] {
  const columns = Object.entries(Vo.columns).map(([field, { read, from = field }]) => ({ field, read, from }));
  return (gameData.rows(name) ?? []).map((row) => {
    const record: any = new Vo();
    for (const { field, read, from } of columns) record[field] = read(row[from] ?? '');
    return record;
  });
}

/** A new record with a deep copy of the row's fields laid over it; computed fields of its class take part. */
export function copyOf<R extends object>(Vo: new () => R, row: R | undefined): R {
  const copy = new Vo();
  if (row) initObject(copy, row);
  return copy;
}

/** Lays a deep copy of every field of the source over the target. */
export function initObject(target: object, source: object | undefined): void {
  if (source) Object.assign(target, baseClone(source));
}

/** Records and lists are copied through and through; everything else is shared. */
export function baseClone<T>(value: T): T {
  if (Array.isArray(value)) return value.map(baseClone) as T;
  if (value === null || typeof value !== 'object') return value;
  return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, baseClone(part)])) as T;
}
