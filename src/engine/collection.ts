import { EventEmitter } from 'pixi.js';

/** What has changed in a collection. 'replace', 'add' and 'remove' come with the index of the row. */
export type Change = 'source' | 'all' | 'replace' | 'add' | 'remove';

/**
 * The rows of a list. The array belongs to the caller, who may change it and then calls `refresh`. The methods here
 * change that array too, and tell lists which row has changed, so that all other cells stay as they are.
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
  /** Shows another array and selects nothing. */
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

  /** Shows another array and keeps the selection. The old array stays unchanged. */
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

  /** Updates all cells after the array or its items have changed. */
  refresh(): void {
    this.emit('change', 'all', 0);
  }
}
