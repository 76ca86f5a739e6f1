import { guard } from '../../engine/report';
import { singlesOf } from '../../engine/single';
import { askFeatures, isOpen } from '../feature';
import { ObjectUtil } from '../util/ObjectUtil';

type Fields = Record<string, any>;
type Watcher = (name: string, value: any, old: any) => void;

/**
 * Base of every state object. Observable fields are named with their first values:
 * `class EmailData extends Data.with({ update: 0, unread: 0 }) { list: Letter[] = []; }`
 * Writing one runs the setters bound to it before the write returns, so a handler writes plain fields first and the
 * counter last.
 *
 * What a state object knows ends with the player: the next one to sign in finds it as new.
 */
export class Data {
  /** Activities that the object serves, and per entry the function that gates it. */
  shopIds: number[] = [];
  funcIds: (number | undefined)[] = [];
  private values: Fields = {};
  private watchers = new Set<Watcher>();
  /** How many players this page has had so far. */
  players = 0;
  /** Whether the data belong to the device or the page, and not to a player. */
  readonly outlivesPlayer: boolean = false;

  static with<T extends Fields>(first: T): new () => Data & { [K in keyof T]: T[K] } {
    class Observed extends Data {}
    for (const name of Object.keys(first)) {
      Object.defineProperty(Observed.prototype, name, {
        get(this: Observed) {
          return name in this.values ? this.values[name] : first[name];
        },
        set(this: Observed, value: any) {
          this.changeValue(name, value);
        },
        configurable: true,
      });
    }
    return Observed as any;
  }

  /** Stores the value and, when it differs, runs the watchers. */
  changeValue(name: string, value: any): void {
    const old = (this as Fields)[name];
    this.values[name] = value;
    if (old === value) return;
    for (const watcher of [...this.watchers]) {
      if (this.watchers.has(watcher)) guard(`${this.constructor.name}.${name}`, () => watcher(name, value, old));
    }
  }

  /** The player has left. */
  static forgetPlayer(): void {
    for (const data of singlesOf(Data)) if (!data.outlivesPlayer) data.beginAnew();
  }

  /**
   * Makes the data as new for the next player, while others hold or watch them. Watchers aren't run: they will be told
   * of the next player's data.
   */
  private beginAnew(): void {
    const { watchers, players } = this;
    const fields = this as Fields;
    const fresh = new (this.constructor as new () => Data)() as Fields;
    for (const name of Object.keys(fields)) if (!(name in fresh)) delete fields[name];
    for (const [name, value] of Object.entries(fresh)) {
      // Functions and bindings belong to the object that they were made for.
      if (typeof value === 'function' || fields[name] instanceof ChangeWatcher) continue;
      const held = fields[name];
      if (held instanceof Data && held !== value) held.beginAnew();
      else if (Array.isArray(value) && Array.isArray(held)) ObjectUtil.renew(held, value);
      else fields[name] = value;
    }
    this.watchers = watchers;
    this.players = players + 1;
  }

  addWatcher(watcher: Watcher): void {
    this.watchers.add(watcher);
  }
  removeWatcher(watcher: Watcher): void {
    this.watchers.delete(watcher);
  }

  /** Whether an activity of the object runs, and its function is open to the player. */
  getShopBol(shop: number): boolean {
    return isOpen(this.funcIds[this.shopIds.indexOf(shop)]) && (!shop || !!askFeatures('isRunning', shop));
  }
  /** Whether there is anything to see there; always, for objects without activities. */
  getBolAll(): boolean {
    return !this.shopIds.length || this.shopIds.some((shop) => this.getShopBol(shop));
  }

  /** Red-dot tests of an activity and of one of its tabs; those that have some give their own. */
  getNoteAll(): boolean {
    return false;
  }
  getNoteByIdx(_index: number): boolean {
    return false;
  }
}

/** One binding: runs while it watches, from the moment it is made. */
export class ChangeWatcher<H extends Data = Data, K extends keyof H = keyof H> {
  private host?: H;

  constructor(
    host: H,
    private property: K,
    private setter?: (value: H[K]) => void,
  ) {
    this.host = host;
    this.watch();
  }

  watch(): void {
    this.host?.addWatcher(this.heard);
  }
  pause(): void {
    this.host?.removeWatcher(this.heard);
  }
  /** Ends the binding for good. */
  clear(): void {
    this.pause();
    this.host = undefined;
    this.setter = undefined;
  }

  private heard = (name: string, value: any): void => {
    if (name === this.property) this.setter?.(value);
  };
}

/** A binding to several fields of a view that comes and goes: what changed while it rested counts as one change. */
export class Follower<H extends Data = Data> {
  /** The fields as they were when it began to rest. */
  private before?: string;

  constructor(
    private host: H,
    private fields: readonly (keyof H)[],
    /** Also tells which followers of a view do the same. */
    readonly run: () => void,
    private owner?: object,
  ) {
    this.watch();
  }

  /** Goes on. Whether something changed meanwhile: then it is for the caller to run it. */
  watch(): boolean {
    const { before } = this;
    this.before = undefined;
    this.host.addWatcher(this.heard);
    return before !== undefined && before !== this.state;
  }
  pause(): void {
    this.host.removeWatcher(this.heard);
    this.before ??= this.state;
  }
  clear(): void {
    this.pause();
  }

  private get state(): string {
    return [this.host.players, ...this.fields.map((field) => String(this.host[field]))].join();
  }
  private heard = (name: string): void => {
    if (this.fields.includes(name as keyof H)) this.run.call(this.owner);
  };
}

/**
 * Makes one-way bindings from a state object's field to a setter or to a field of a view. They go on until they are
 * cleared: for state that follows state, and for what is always on the screen. Windows and popups have `watch` and
 * `hear`, which rest with them.
 */
export class BindUtil {
  static bindSetter<H extends Data, K extends keyof H>(
    setter: (value: H[K]) => void,
    host: H,
    property: K,
    owner?: object,
    initNow = false,
  ): ChangeWatcher<H, K> {
    const bound = owner ? setter.bind(owner) : setter;
    if (initNow) bound(host[property]);
    return new ChangeWatcher(host, property, bound);
  }

  static bindProperty<T extends object, P extends keyof T, H extends Data, K extends keyof H>(
    target: T,
    field: P,
    host: H,
    property: K,
    initNow = false,
  ): ChangeWatcher<H, K> {
    const setter = (value: H[K]) => {
      target[field] = value as any;
    };
    if (initNow) setter(host[property]);
    return new ChangeWatcher(host, property, setter);
  }
}
