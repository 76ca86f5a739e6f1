import { type RequestName, RmList } from '../../src/core/net/RmList';
import { assign } from '../../src/engine/assign';
import { steady } from './clock';
import { daysBetween, midnight } from './days';
import type { Entrance, Feature, Handler, Store } from './feature';
import { Memory } from './memory';
import { Player } from './player';
import { Codes, Refusal } from './refusal';
import type { SaveFile } from './saveFile';
import { pick } from './seeded';

export interface WorldOptions {
  /** Milliseconds since 1970. */
  now(): number;
  /** From 0 up to, but not including, 1. */
  random(): number;
  /** Takes the lines of the server's log. */
  log(line: string, error?: unknown): void;
  /** Where the game is saved. Without it, nothing outlives the program. */
  saveFile?: SaveFile;
}

/**
 * When the machine has slept for days, the server does the work of the midnights that it missed, but of no more than
 * this. With seven, every weekday is among them.
 */
const MOST_NIGHTS = 7;

/**
 * The day that each game server is on when the game begins: 1 opens today, and -6 in a week. The others are as old as
 * testers' accounts, such as `day7`, so that these meet the events of their day. The servers of a region are of similar
 * age, as their countries fight each other.
 */
const AGES = [
  ...[50, 43, 36, 30],
  ...[21, 18, 16, 14],
  ...[10, 9, 8, 7],
  ...[4, 3, 2, 1],
  // The next region begins.
  -6,
];
/** Number of game servers in a region. */
const REGION = 4;

/** Hooks of features that return nothing. */
type Notices =
  | 'newRole'
  | 'newDay'
  | 'midnight'
  | 'resumed'
  | 'entered'
  | 'dress'
  | 'countDeed'
  | 'paid'
  | 'renamed'
  | 'linedUp'
  | 'heroGone'
  | 'handsOver';

/** Everything that this server remembers: game servers, their players, and the features that rule them. */
export class World {
  readonly now: () => number;
  readonly random: () => number;
  readonly log: WorldOptions['log'];
  readonly memory?: Memory;
  readonly key = 'world';
  /** The game servers to choose from, oldest first. */
  readonly zones: Zone[];
  /** Players with an account, by pid. */
  readonly accounts = new Map<number, Player>();
  private readonly requests = new Map<number, Handler>();
  readonly entrances = new Map<number, Entrance>();
  readonly goods = new Map<string, Store>();
  /** How far a player is, by kind of condition. */
  readonly reached = new Map<number, (player: Player) => number>();
  /** Players with pushes that wait for the end of the present request. */
  readonly told = new Set<Player>();
  private following: (() => void)[] = [];
  /** The client takes pids below a million for robots of the server. */
  private lastId = 1_000_000;
  private turns: (() => void)[] = [];
  private busy = false;
  private waiting = new Set<{ due: number; run: () => void }>();
  /** No timer is due before this time. */
  private nextDue = Number.POSITIVE_INFINITY;
  private day: number;
  private span = { from: 0, until: 0 };
  /** The midnight that `endDay` is working on. Meanwhile `now()` returns this time. */
  private asOf?: number;

  constructor(
    { now, random, log, saveFile }: WorldOptions,
    readonly features: readonly Feature[],
  ) {
    this.random = random;
    this.log = log;
    this.memory = saveFile && new Memory(this, saveFile);
    const present = steady(now, Number(saveFile?.read('time') ?? 0));
    this.now = () => this.asOf ?? present();
    const last = this.memory?.read('world self');
    this.day = last?.day ?? this.today();
    this.lastId = last?.lastId ?? this.lastId;
    this.zones = AGES.map((day, k) => new Zone(this, k + 1, midnight(this.now(), 1 - day)));
    for (const feature of features) this.takeOn(feature);
    this.recallPlayers();
    for (const zone of this.zones) this.notify('resumed', zone);
  }

  private takeOn({ requests = {}, entrances = {}, goods = {}, reached = {} }: Feature): void {
    for (const [name, handler] of Object.entries(requests)) {
      const id = RmList[name as RequestName]?.command ?? Number(name);
      if (this.requests.has(id)) throw new Error(`two features answer ${name}`);
      this.requests.set(id, handler);
    }
    for (const [id, entrance] of Object.entries(entrances)) this.entrances.set(Number(id), entrance);
    for (const [coding, store] of Object.entries(goods)) this.goods.set(coding, store);
    for (const [kind, has] of Object.entries(reached)) this.reached.set(Number(kind), has);
  }

  private recallPlayers(): void {
    const players = [...(this.memory?.file.names ?? [])].filter((name) => /^player.* self$/.test(name));
    const unknown = players.filter((name) => !this.recall(name));
    if (unknown.length) this.log(`Players who can't be taken up stay in the save: ${unknown.length}`);
  }
  private recall(name: string): boolean {
    const { sid, ...fields } = this.memory!.read(name) ?? {};
    const zone = this.zones.find(({ id }) => id === sid);
    zone?.admit(
      assign(new Player(fields.pid, fields.openid, zone, fields.createdAt, fields.past, fields.roleid), fields),
    );
    return zone !== undefined;
  }

  get self(): object {
    return { lastId: this.lastId, day: this.day };
  }

  /** A player, or a neighbour as they were when they were saved. */
  personOf(reference: unknown): Player | undefined {
    return (
      this.accounts.get(reference as number) ??
      this.features.flatMap((feature) => feature.recall?.(this, reference) ?? [])[0]
    );
  }

  /** The midnight with which today began, in this machine's time zone. Daily counts start anew then. */
  today(): number {
    const now = this.now();
    // Remembered, as calendar functions are slow and each deed of each player asks.
    if (now < this.span.from || now >= this.span.until) {
      this.span = { from: midnight(now), until: midnight(now, 1) };
    }
    return this.span.from;
  }

  /** A whole number from the first to the last, both included. */
  between(first: number, last: number): number {
    return first + Math.floor(this.random() * (last - first + 1));
  }

  /** Picks one of the list. One with twice the weight is picked twice as often. */
  pick<T>(list: readonly T[], weight?: (one: T) => number): T {
    return pick(this.random, list, weight);
  }

  /**
   * Runs something `ms` milliseconds from now, such as the next round of a fight. The answer is a function that cancels
   * it.
   */
  after(ms: number, run: () => void): () => void {
    const timer = { due: this.now() + ms, run };
    this.waiting.add(timer);
    this.nextDue = Math.min(this.nextDue, timer.due);
    return () => this.waiting.delete(timer);
  }

  /**
   * Runs everything that is due, in its order. A running server calls this twenty times a second, tests in each frame.
   */
  tick(): void {
    const today = this.today();
    const nights = today === this.day ? 0 : daysBetween(this.day, today);
    this.day = today;
    for (let ago = Math.min(nights, MOST_NIGHTS) - 1; ago >= 0; ago--) {
      const time = midnight(today, -ago);
      this.runUntil(time);
      this.inTurn(() => this.endDay(time));
    }
    this.runUntil(this.now());
  }

  private runUntil(time: number): void {
    // Hundreds of timers wait, and each request calls this.
    if (time < this.nextDue) return;
    const due = [...this.waiting].filter((timer) => timer.due <= time).sort((a, b) => a.due - b.due);
    this.nextDue = Number.POSITIVE_INFINITY;
    for (const timer of this.waiting) if (timer.due > time) this.nextDue = Math.min(this.nextDue, timer.due);
    for (const timer of due) {
      this.inTurn(() => {
        if (!this.waiting.delete(timer)) return;
        timer.run();
        this.finish();
      });
    }
  }

  /**
   * Ends a day on each game server that has players. `now()` says midnight meanwhile, so however late it is, everything
   * is paid as it stood then.
   */
  private endDay(time: number): void {
    this.asOf = time;
    for (const zone of this.zones) if (zone.players.size) this.notify('midnight', zone);
    this.asOf = undefined;
    this.finish();
  }

  /** Saves the present state, if this server saves at all. */
  save(): void {
    this.inTurn(() => this.memory?.save());
  }

  /** A new number for a player, a hero, a piece of equipment or a stack in the bag. */
  nextId(): number {
    return ++this.lastId;
  }

  /** The handler of a request. A request without one is logged once. */
  handler(id: number): Handler {
    const handler = this.requests.get(id);
    if (handler) return handler;
    this.requests.set(id, () => {
      throw new Refusal(Codes.unknown);
    });
    this.log(`no feature answers request ${id}`);
    return this.handler(id);
  }

  /**
   * Runs something after all that was handed in before. A client in the same program may send its next request while it
   * still reads a reply. That request waits, as it would arrive later over a network.
   */
  inTurn(run: () => void): void {
    this.turns.push(run);
    if (this.busy) return;
    this.busy = true;
    for (let next = this.turns.shift(); next; next = this.turns.shift()) {
      try {
        next();
      } catch (error) {
        this.log('server', error);
      }
    }
    this.busy = false;
  }

  /** Calls a hook of every feature. One that fails is logged and stops no other. */
  notify<H extends Notices>(hook: H, ...args: Parameters<NonNullable<Feature[H]>>): void {
    for (const feature of this.features) {
      try {
        (feature[hook] as ((...args: unknown[]) => void) | undefined)?.(...args);
      } catch (error) {
        this.log(hook, error);
      }
    }
  }

  /**
   * Does something once the present request has its reply, such as pushing a battle's reports. If the request is
   * refused, it doesn't run.
   */
  afterReply(run: () => void): void {
    this.following.push(run);
  }

  replied(success: boolean): void {
    if (success) this.finish();
    else this.following = [];
  }

  /** Called at the end of a request or timer: runs what has waited for that. */
  finish(): void {
    // What runs here may add more.
    for (let run = this.following.shift(); run; run = this.following.shift()) run();
    this.sendTold();
  }

  /** Sends what the present request has changed, to everybody whom it concerns. */
  sendTold(): void {
    for (const player of this.told) player.sendTold();
    this.told.clear();
  }
}

/** One game server of the list that players choose from. */
export class Zone {
  /** By the name of the account, `openid`. */
  readonly players = new Map<string, Player>();

  readonly opensAt: number;
  private counted = { today: 0, day: 0 };

  constructor(
    readonly world: World,
    readonly id: number,
    opensAt: number,
  ) {
    this.opensAt = world.memory?.read(`${this.key} self`)?.opensAt ?? opensAt;
  }

  get memory(): Memory | undefined {
    return this.world.memory;
  }
  get key(): string {
    return `zone/${this.id}`;
  }
  get self(): object {
    return { opensAt: this.opensAt };
  }

  get open(): boolean {
    return this.opensAt <= this.world.now();
  }

  /** The number of its region, from 0 on. */
  get region(): number {
    return Math.floor((this.id - 1) / REGION);
  }
  /** All game servers of its region, itself included. */
  get around(): Zone[] {
    return this.world.zones.filter(({ region }) => region === this.region);
  }

  /** The state that the list of game servers shows: 0 closed, 1 new, 2 in full swing. */
  get state(): 0 | 1 | 2 {
    return !this.open ? 0 : this.day <= 7 ? 1 : 2;
  }

  /** Days since the opening, which was day 1. Counted once a day, as neighbours ask for it thousands of times. */
  get day(): number {
    const today = this.world.today();
    if (today !== this.counted.today) this.counted = { today, day: daysBetween(this.opensAt, today) + 1 };
    return this.counted.day;
  }

  createRole(openid: string, past = 0, createdAt = this.world.now()): Player {
    const player = new Player(this.world.nextId(), openid, this, createdAt, past);
    this.admit(player);
    this.world.notify('newRole', player);
    return player;
  }

  admit(player: Player): void {
    this.players.set(player.openid, player);
    this.world.accounts.set(player.pid, player);
  }
}
