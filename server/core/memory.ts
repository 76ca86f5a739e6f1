import type { Chronicle } from './chronicle';
import { type Clock, translator } from './clock';
import { Player } from './player';
import type { World, Zone } from './world';

// Saves the state of the game. Each save holds everything as it was at one moment between two requests. So whenever the
// server ends, no player has paid for goods without getting them. Slices are saved soon after a feature has asked for
// them.

/** What a slice may hold: numbers, texts, people, and records, lists, maps and sets of them. No functions or classes. */
export type Plain<T> = T extends string | number | boolean | undefined | null | Player
  ? T
  : T extends (...args: never[]) => unknown
    ? 'a function is gone after a restart: keep it in `transient`'
    : T extends ReadonlyMap<infer K, infer V>
      ? ReadonlyMap<Plain<K>, Plain<V>>
      : T extends ReadonlySet<infer V>
        ? ReadonlySet<Plain<V>>
        : { [key in keyof T]: Plain<T[key]> };

export type Owner = Player | Zone | World;

export interface Cell {
  owner: Owner;
  key: string;
  state: object;
  /** The slice was asked for since the last save began, so it may have changed. */
  isOpen: boolean;
}

export class Memory {
  private opened = new Set<Cell>();
  private owners = new Set<Owner>();
  /** Slices that the present save still has to compare. */
  private due = new Set<Cell>();
  private changes = new Map<string, string>();
  /** The slices as they were last saved. */
  private readonly texts: Map<string, string>;

  constructor(
    readonly world: World,
    readonly chronicle: Chronicle,
  ) {
    this.texts = chronicle.texts;
  }

  /** Converts all times, after the machine's clock was changed. */
  adjust(from: Clock, to: Clock): void {
    if (from.zone === to.zone && from.time <= to.time) return;
    const translate = translator(from, to);
    this.chronicle.write(new Map(Array.from(this.texts, ([key, text]) => [key, translate(text)])), false);
  }

  /** The value that was saved under a name, if any. */
  read(key: string): any {
    const text = this.texts.get(key);
    try {
      return text && revived(JSON.parse(text), this.world);
    } catch (error) {
      this.world.log(`${key} can't be read, and begins anew: ${(error as Error).message}`);
      return undefined;
    }
  }

  /** Keys of the owners that have saved something under that name. */
  *ownersOf(name: string): Generator<string> {
    for (const key of this.texts.keys()) if (key.endsWith(` ${name}`)) yield key.slice(0, -name.length - 1);
  }

  /** A slice as it was last saved. Fields that were added to the code since then get their first values. */
  recall(owner: Owner, name: string, fresh: object): Cell {
    const key = `${owner.key} ${name}`;
    const last = this.read(key);
    const isRecord = Object.getPrototypeOf(fresh) === Object.prototype;
    return { owner, key, state: last && isRecord ? Object.assign(fresh, last) : (last ?? fresh), isOpen: false };
  }

  /** Called when a slice is asked for. A save that is under way first takes the slice as it was when the save began. */
  open(cell: Cell): void {
    if (this.due.delete(cell)) this.compare(cell.key, cell.state);
    cell.isOpen = true;
    this.opened.add(cell);
    this.owners.add(cell.owner);
  }

  /** Notes that the owner's own fields may change. */
  concerns(owner: Owner): void {
    this.owners.add(owner);
  }

  /** Begins a save of the present state. Only call it between two requests. */
  begin(): void {
    // On an overloaded machine the last save may still be under way: it is finished first.
    this.proceed(Number.POSITIVE_INFINITY, true);
    if (this.owners.size) this.compare('world self', this.world.self);
    for (const owner of this.owners) this.compare(`${owner.key} self`, owner.self);
    this.owners.clear();
    for (const cell of this.opened) cell.isOpen = false;
    [this.due, this.opened] = [this.opened, this.due];
  }

  /** Goes on with the save for `ms` milliseconds. Returns whether the save is complete. */
  proceed(ms: number, canWait = ms < Number.POSITIVE_INFINITY): boolean {
    const until = performance.now() + ms;
    for (const cell of this.due) {
      if (performance.now() > until) return false;
      this.due.delete(cell);
      this.compare(cell.key, cell.state);
    }
    this.chronicle.write(this.changes, canWait);
    this.changes = new Map();
    return true;
  }

  private compare(key: string, state: object): void {
    try {
      const text = JSON.stringify(written(state));
      if (text !== this.texts.get(key)) this.changes.set(key, text);
    } catch (error) {
      this.world.log(`${key} can't be saved`, error);
    }
  }
}

function written(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value === Number.POSITIVE_INFINITY ? { $never: 1 } : value;
  if (value instanceof Map) return { $map: Array.from(value, ([key, one]) => [written(key), written(one)]) };
  if (value instanceof Set) return { $set: Array.from(value, written) };
  if (Array.isArray(value)) return value.map(written);
  if (value instanceof Player) return { $who: value.reference };
  const record: Record<string, unknown> = {};
  for (const key in value) record[key] = written((value as Record<string, unknown>)[key]);
  return record;
}

function revived(value: any, world: World): any {
  if (typeof value !== 'object' || value === null) return value;
  if (value.$never) return Number.POSITIVE_INFINITY;
  if (value.$who) return world.personOf(value.$who);
  if (value.$map) return new Map(revived(value.$map, world));
  if (value.$set) return new Set(revived(value.$set, world));
  for (const key in value) if (typeof value[key] === 'object') value[key] = revived(value[key], world);
  return value;
}
