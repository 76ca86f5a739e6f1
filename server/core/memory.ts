import { Player } from './player';
import type { SaveFile } from './saveFile';
import type { World, Zone } from './world';

// Saves the state of the game. Each save holds everything as it was at one moment between two requests. So whenever the
// server ends, no player has paid for goods without getting them.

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

/** The state that a feature keeps for one owner. */
export interface Cell {
  owner: Owner;
  key: string;
  state: object;
}

export class Memory {
  /** What was asked for since the last save, so it may have changed. */
  private cells = new Set<Cell>();
  private owners = new Set<Owner>();

  constructor(
    readonly world: World,
    readonly file: SaveFile,
  ) {}

  /** The value that was saved under a name, if any. */
  read(key: string): any {
    const text = this.file.read(key);
    try {
      return text && JSON.parse(text, (_, value) => revived(value, this.world));
    } catch (error) {
      this.world.log(`${key} can't be read, and begins anew: ${(error as Error).message}`);
      return undefined;
    }
  }

  /** A slice as it was last saved. Fields that were added to the code since then get their first values. */
  recall(owner: Owner, name: string, fresh: object): Cell {
    const key = `${owner.key} ${name}`;
    const last = this.read(key);
    const isRecord = Object.getPrototypeOf(fresh) === Object.prototype;
    return { owner, key, state: last && isRecord ? Object.assign(fresh, last) : (last ?? fresh) };
  }

  /** Notes that a slice may change. */
  touch(cell: Cell): void {
    this.cells.add(cell);
  }
  /** Notes that the owner's own fields may change. */
  concerns(owner: Owner): void {
    this.owners.add(owner);
  }

  /** Saves the present state. Only call it between two requests. */
  save(): void {
    const changes = new Map<string, string>();
    const compare = (key: string, state: object) => {
      try {
        const text = JSON.stringify(state, written);
        if (text !== this.file.read(key)) changes.set(key, text);
      } catch (error) {
        this.world.log(`${key} can't be saved`, error);
      }
    };
    for (const { owner, key, state } of this.cells) {
      this.owners.add(owner);
      compare(key, state);
    }
    for (const owner of this.owners.add(this.world)) compare(`${owner.key} self`, owner.self);
    this.cells.clear();
    this.owners.clear();
    if (changes.size) changes.set('time', String(this.world.now()));
    this.file.write(changes);
  }
}

// What JSON doesn't know is saved as a record with one field.

function written(_: string, value: unknown): unknown {
  if (value === Number.POSITIVE_INFINITY) return { $never: 1 };
  if (value instanceof Map) return { $map: [...value] };
  if (value instanceof Set) return { $set: [...value] };
  return value instanceof Player ? { $who: value.reference } : value;
}

function revived(value: any, world: World): any {
  if (value?.$never) return Number.POSITIVE_INFINITY;
  if (value?.$who) return world.personOf(value.$who);
  if (value?.$map) return new Map(value.$map);
  return value?.$set ? new Set(value.$set) : value;
}
