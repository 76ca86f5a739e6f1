import { guard } from '../../engine/report';
import { singlesOf } from '../../engine/single';
import { askFeatures, isOpen } from '../feature';
import { ObjectUtil } from '../util/ObjectUtil';

type Fields = Record<string, any>;
type Watcher = (name: string, value: any, old: any) => void;

/**
 * Base of every state object. `with` declares the fields that views can watch, with their first values:
 * `class EmailData extends Data.with({ update: 0, unread: 0 }) { list: Letter[] = []; }`
 * A change of such a field runs its watchers at once. Code therefore sets all plain fields first, and then raises the
 * counter.
 *
 * When the player signs out, state objects are reset for the next player.
 */
export class Data {
  /** Activities that the object serves. For each activity, the function at the same place in `funcIds` must be open. */
  shopIds: number[] = [];
  funcIds: (number | undefined)[] = [];
  private values: Fields = {};
  private watchers = new Set<Watcher>();
  /** How many players have signed out on this page so far. */
  players = 0;
  /** Whether the data belong to the device or the page, and stay when the player signs out. */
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

  /** Stores the value and, if it has changed, runs the watchers. */
  changeValue(name: string, value: any): void {
    const old = (this as Fields)[name];
    this.values[name] = value;
    if (old === value) return;
    for (const watcher of [...this.watchers]) {
      if (this.watchers.has(watcher)) guard(`${this.constructor.name}.${name}`, () => watcher(name, value, old));
    }
  }

  /** Resets all data of the player who has signed out. */
  static forgetPlayer(): void {
    for (const data of singlesOf(Data)) if (!data.outlivesPlayer) data.beginAnew();
  }

  /**
   * Resets the data for the next player. Other objects keep their references and watchers. The watchers don't run now,
   * but when the next player's data arrive.
   */
  private beginAnew(): void {
    const { watchers, players } = this;
    const fields = this as Fields;
    const fresh = new (this.constructor as new () => Data)() as Fields;
    for (const name of Object.keys(fields)) if (!(name in fresh)) delete fields[name];
    for (const [name, value] of Object.entries(fresh)) {
      // Functions and bindings belong to the old object and can't be copied.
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

  /** Whether an activity of the object runs and its function is open to the player. */
  getShopBol(shop: number): boolean {
    return isOpen(this.funcIds[this.shopIds.indexOf(shop)]) && (!shop || !!askFeatures('isRunning', shop));
  }
  /** Whether any activity of the object is available. This is always true for objects without activities. */
  getBolAll(): boolean {
    return !this.shopIds.length || this.shopIds.some((shop) => this.getShopBol(shop));
  }

  /**
   * Whether an activity, or one of its tabs, has a red dot. Objects with red dots override this function and
   * `getNoteByIdx`.
   */
  getNoteAll(): boolean {
    return false;
  }
  getNoteByIdx(_index: number): boolean {
    return false;
  }
}

/** A binding to one field. It runs the setter at each change, from the moment it is made until it is paused. */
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
  /** Ends the binding. `watch` can't start it again. */
  clear(): void {
    this.pause();
    this.host = undefined;
    this.setter = undefined;
  }

  private heard = (name: string, value: any): void => {
    if (name === this.property) this.setter?.(value);
  };
}

/** A binding to several fields, for a view that can be hidden. All changes during a pause count as one. */
export class Follower<H extends Data = Data> {
  /** The values of the fields when the pause began. */
  private before?: string;

  constructor(
    private host: H,
    private fields: readonly (keyof H)[],
    /** The function that runs at each change. It also identifies the follower among those of a view. */
    readonly run: () => void,
    private owner?: object,
  ) {
    this.watch();
  }

  /** Ends a pause. Returns whether a field has changed during the pause. The caller then has to call `run`. */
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
 * Binds a field of a state object to a setter or to a field of a view. Such a binding lasts until it is cleared. It is
 * for state that depends on other state, and for views that are always open. Windows and popups use `watch` and `hear`
 * instead, which pause while the view is hidden.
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
