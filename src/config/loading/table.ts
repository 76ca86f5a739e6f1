import { ObjectUtil } from '../../core/util/ObjectUtil';
import { singlesOf } from '../../engine/single';
import type { RawRow } from './document';
import { GameData } from './gameData';

/**
 * A column of a table. `read` turns its text into the field's value. `from` is the column's name if the field has
 * another.
 */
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

/** A class for the rows of a table, such as `typeof GoodsVo`. */
export interface HasColumns {
  readonly columns: Columns;
}
type ColumnName<K, C> = C extends Column<any, infer N extends string> ? N : K;
/** The type of a row in the table's source in content/: values by column. */
export type RowOf<V extends HasColumns> = {
  [K in keyof V['columns'] & string as ColumnName<K, V['columns'][K]>]?: ReturnType<V['columns'][K]['read']>;
};

type RecordClass<R extends object = object> = { new (): R; readonly columns: Columns };
type Key<R> = (keyof R & string)[];
/** A value for each field of the key. */
type KeyValues<K extends string[]> = { [I in keyof K]: string | number };

/**
 * Base of a record class whose fields come from columns, in their order:
 * `class GoodsVo extends record({ coding: text, quality: num }) { num = 0; }`
 * A class may give a column's field a setter that derives other fields.
 */
export function record<C extends Columns>(columns: C): { new (): Fields<C>; readonly columns: C } {
  return class {
    static readonly columns = columns;
  } as any;
}

/** Base of a record class that adds columns to another one: `extends recordOf(SkillVo, { level: num })`. */
export function recordOf<B extends RecordClass, C extends Columns>(
  Base: B,
  columns: C,
): { new (): InstanceType<B> & Fields<C>; readonly columns: Omit<B['columns'], keyof C> & C } {
  return class extends (Base as RecordClass) {
    static override readonly columns = { ...Base.columns, ...columns };
  } as any;
}

/**
 * Base of all tables. Some rows also keep what the server tells about the player: `forgetPlayer` resets them for the
 * next player.
 */
export abstract class GameTable {
  static forgetPlayer(): void {
    for (const table of singlesOf(GameTable)) ObjectUtil.renew(table, new (table.constructor as new () => GameTable)());
  }
}

/**
 * Base of a table class that hands out the stored rows themselves. It reads them once, when its instance is first asked
 * for. Several key fields are joined by "_". Of two rows with the same key the later one counts.
 */
export function keyedRows<R extends object, K extends Key<R>>(name: string, Vo: RecordClass<R>, ...key: K) {
  return class Rows extends GameTable {
    /**
     * Stored rows by key. All callers share them and must not change them. Whole-number keys come first, in rising
     * order.
     */
    readonly list: Record<string, R> = {};
    /** Every row in the file's order, for tables where the order matters. */
    readonly inFileOrder = readRows(name, Vo);

    constructor() {
      super();
      for (const row of this.inFileOrder) this.list[key.map((field) => row[field]).join('_')] = row;
    }

    /** The stored row with this key, or undefined. */
    find(...values: KeyValues<K>): R | undefined {
      const [first, second] = values;
      // This is called very often, so the usual keys of one or two fields need no `join`.
      return this.list[values.length > 2 ? values.join('_') : second === undefined ? first : `${first}_${second}`];
    }

    /** All stored rows, in the order of their keys. */
    get rows(): R[] {
      return Object.values(this.list);
    }
  };
}

/**
 * Base of the usual table class, which hands out copies:
 * `class ItemDefinition extends table('item', ItemVo, 'itemId') { static get instance() { return single(ItemDefinition); } }`
 */
export function table<R extends object, K extends Key<R>>(name: string, Vo: RecordClass<R>, ...key: K) {
  return class Table extends keyedRows(name, Vo, ...key) {
    /** A copy that belongs to the caller; an empty record when there is no such row. */
    getVo(...values: KeyValues<K>): R {
      return copyOf(Vo, this.find(...values));
    }
  };
}

/** The rows of a table in file order, as records. */
export const readRows = <R extends object>(name: string, Vo: RecordClass<R>): R[] =>
  (GameData.instance.getXML(name) ?? []).map(reader(Vo));

/** Reads a single record of a table that is too large to be read whole. Its rows have to begin with `column`. */
export function readRow<R extends object>(
  name: string,
  Vo: RecordClass<R>,
  column: string,
  value: string | number,
): R | undefined {
  const row = GameData.instance.getRow(name, column, value);
  return row && reader(Vo)(row);
}

function reader<R extends object>(Vo: RecordClass<R>): (row: RawRow) => R {
  const columns = Object.entries(Vo.columns).map(([field, { read, from = field }]) => ({ field, read, from }));
  return (row) => {
    const record: any = new Vo();
    for (const { field, read, from } of columns) record[field] = read(getXMLByName(row, from));
    return record;
  };
}

/** The first row for each value of a field. */
export function firstOfEach<R>(rows: R[], field: keyof R): R[] {
  const seen = new Set<unknown>();
  return rows.filter((row) => !seen.has(row[field]) && seen.add(row[field]));
}

/** The text of a column; empty when the row lacks it. */
export const getXMLByName = (row: RawRow, column: string): string => row[column] ?? '';

/**
 * Reads rows of any columns into records, by `id`. Each filled cell becomes a field of its name. The value is a number
 * if the record's field is one, or if the text reads as 0 or more.
 */
export function initXmlData<R extends { id: string | number }>(
  Vo: new () => R,
  rows: RawRow[] = [],
): Record<string, R> {
  const list: Record<string, R> = {};
  for (const row of rows) {
    const record: any = new Vo();
    for (const [name, cell] of Object.entries(row)) {
      if (cell === '') continue;
      record[name] = typeof record[name] === 'number' || Number(cell) >= 0 ? Number(cell) : cell;
    }
    list[record.id] = record;
  }
  return list;
}

/** A new record with a deep copy of the row's fields laid over it. */
export function copyOf<R extends object>(Vo: new () => R, row: R | undefined): R {
  const copy = new Vo();
  initObject(copy, row);
  return copy;
}

/** Copies all fields deeply to the target. Its setters run, and fields that it only computes stay. */
export function initObject(target: object | undefined, source: object | undefined): void {
  if (!target || !source) return;
  for (const [name, value] of Object.entries(source)) Reflect.set(target, name, ObjectUtil.baseClone(value));
}
