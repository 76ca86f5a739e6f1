import type { PushEvent } from '../../src/core/mvc/events';
import { daysBetween } from './days';
import { countDeed } from './deeds';
import type { Memory } from './memory';
import type { Zone } from './world';

/** The number of a push, with the client's event that carries it: `const BAG: Push<BagInfoEvent> = 6001`. */
export type Push<E extends PushEvent> = number & { readonly event?: E };

/** The connection to a client that is signed in. */
export interface Link {
  push(id: number, data: unknown): void;
  end(): void;
  readonly isGuest: boolean;
}

/** One account's role on one game server. It outlives its connections. */
export class Player {
  name: string;
  /** Totals of the plain resources, such as gold, by their coding. */
  readonly resources: Record<string, number> = {};
  /** Which of the two lead figures the player is: 0 the man, 1 the woman. */
  roleid: number;
  /** The portrait: 0 or 1 for a lead figure, otherwise a hero's id. */
  pictureId: number;
  level = 1;
  exp = 0;
  vip = 0;
  vipExp = 0;
  /** The highest tier of privileges that the player has bought; 0 before the first. */
  tier = 0;
  /** The next campaign stage of the player. */
  dungeonId = 1;
  /** How many times the present stage was tried or played through without a victory. */
  passCnt = 0;
  /** A hash of the token with which a client may reconnect. Every login makes a new one. */
  session = '';
  signedInAt = 0;
  /** The day that the player was last seen on; 0 before the first. */
  day = 0;
  link?: Link;
  /** When the last connection ended. */
  leftAt = 0;
  isQuiet = false;

  private told = new Map<number, Map<unknown, unknown>>();
  /** Cancels each timer that runs only while the present client stays. */
  private waits = new Set<() => void>();

  constructor(
    readonly pid: number,
    readonly openid: string,
    readonly zone: Zone,
    readonly createdAt: number,
    /** The campaign stage that the account had passed when it was made. 0 except for veterans and neighbours. */
    readonly past = 0,
    roleid = zone.world.between(0, 1),
  ) {
    this.name = `游侠${pid}`;
    this.roleid = this.pictureId = roleid;
  }

  get world() {
    return this.zone.world;
  }

  get memory(): Memory | undefined {
    return this.world.memory;
  }
  get key(): string {
    return `player/${this.pid}`;
  }
  /** What saved records hold in place of the player. */
  get reference(): unknown {
    return this.pid;
  }
  /** All fields that outlive the server. */
  get self(): object {
    const { zone, link, isQuiet, told, waits, ...fields } = this;
    return { ...fields, sid: zone.id, leftAt: link ? this.world.now() : this.leftAt };
  }

  /** Days of the account, today included. */
  get age(): number {
    return daysBetween(this.createdAt, this.world.now()) + 1;
  }

  /** Called before the player's heroes are read. Neighbours make their heroes only then. */
  dress(): void {}

  /**
   * Tells the client something at once. Does nothing while the client is away, as it gets everything when it comes
   * back.
   */
  push<E extends PushEvent>(id: Push<E>, data: E['data']): void {
    this.link?.push(id, data);
  }

  /**
   * Adds a record to a push that carries a list. The lists are sent when the request is done, before its reply. Of
   * several records with one key, only the last is sent.
   */
  pushLater<E extends PushEvent>(push: Push<E>, record: E['data'][number], key: unknown = record): void {
    let records = this.told.get(push);
    if (!records) this.told.set(push, (records = new Map()));
    records.set(key, record);
    this.world.told.add(this);
  }

  /** Like `world.after`, but cancelled when the player leaves. */
  after(ms: number, run: () => void): () => void {
    if (!this.link) return () => {};
    const cancel = this.world.after(ms, () => {
      this.waits.delete(cancel);
      run();
    });
    this.waits.add(cancel);
    return cancel;
  }

  /** The player's client has gone. */
  leave(): void {
    this.link = undefined;
    this.leftAt = this.world.now();
    for (const cancel of this.waits) cancel();
    this.waits.clear();
  }

  /** Runs something without letting the client show what the player gains. Calls may be nested. */
  quietly<T>(run: () => T): T {
    const wasQuiet = this.isQuiet;
    this.isQuiet = true;
    try {
      return run();
    } finally {
      this.isQuiet = wasQuiet;
    }
  }

  sendTold(): void {
    const told = this.told;
    this.told = new Map();
    for (const [push, records] of told) this.push(push, [...records.values()]);
  }

  /** Lets the features begin a new day when there is one. */
  startDay(): void {
    const today = this.world.today();
    const last = this.day;
    if (last >= today) return;
    this.day = today;
    if (last) this.world.notify('newDay', this, Math.max(1, daysBetween(last, today)));
    countDeed(this, 'login');
  }
}
