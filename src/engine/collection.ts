import { EventEmitter } from 'pixi.js';

/** What happened to a collection's rows; the index is that of the one row meant. */
export type Change = 'source' | 'all' | 'replace' | 'add' | 'remove';

/**
 * The rows of a list: an array that its owner keeps and may refill in place, and then says `refresh`. Edits made here
 * go into that array; they tell lists which row changed, so that the others keep their cells as they are.
 */
export class Collection<T = any> extends EventEmitter<{ change: [Change, number] }> {
  private rows: T[];

  constructor(source: T[] = []) {
    super();
    this.rows = source;
  }

  get source(): T[] {
    return this.rows;
  }
  /** Shows another array from the start: nothing in it is selected. */
  set source(source: T[]) {
    this.rows = source;
    this.emit('change', 'source', 0);
  }

  get length(): number {
    return this.rows.length;
  }

  getItemAt(index: number): T | undefined {
    return this.rows[index];
  }

  /** Shows another array in the same rows: the selection stays, and the array shown before is left as it is. */
  replaceAll(source: T[]): void {
    this.rows = source;
    this.refresh();
  }

  replaceItemAt(item: T, index: number): void {
    if (!(index in this.rows)) return;
    this.rows[index] = item;
    this.emit('change', 'replace', index);
  }

  addItem(item: T): void {
    this.emit('change', 'add', this.rows.push(item) - 1);
  }

  removeItemAt(index: number): T | undefined {
    if (!(index in this.rows)) return undefined;
    const [item] = this.rows.splice(index, 1);
    this.emit('change', 'remove', index);
    return item;
  }

  /** Gives every cell its item again, after the array or what the items show has changed. */
  refresh(): void {
    this.emit('change', 'all', 0);
  }
}
