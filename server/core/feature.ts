import type { Deed } from '../../content/tables/deeds';
import type { Values } from '../../src/config/growth';
import type { RmList } from '../../src/core/net/RmList';
import type { ShopVo } from '../../src/shop/tables';
import type { Hero } from '../player/heroes';
import { type Asked, type Body, readBody, type Shape } from './body';
import type { Cell, Owner, Plain } from './memory';
import type { Player } from './player';
import type { Row } from './tables';
import type { World, Zone } from './world';

// A feature is a file like `server/social/email.ts`, which `server/features.ts` lists. It keeps the state of each player
// in `saved(player)`, and its `requests` answer what players ask.
//
// Requests have their names from RmList. The client's `command` takes the types of fields and answer from here.
// A handler first checks everything, then changes something. It gets only the player who has asked. What it returns is
// the data of the reply. If it throws a Refusal, the player sees that error.
// `grant` and `pay` (goods.ts) move goods and tell the client its new totals before the reply. `player.push` sends any
// other push before the reply, and `player.world.afterReply` runs something after it.
// `exchange` sells goods: it checks price and goods first, so a refusal leaves the player as before. Don't write `pay`
// and `grant` one after the other for that.
// Take time and chance from `player.world.now()` and `.random()`, days and weeks from days.ts, and rules from the rows
// in content/tables/.
// A request that begins a fight ends with `return startBattle(player, { foes, takes, settle })` (battle/battles.ts).

export type ShopRow = Row<typeof ShopVo>;

export interface Feature {
  /** Handlers, by the request's name in RmList. Tests may add some of their own, by number. */
  requests?: { [Name in keyof typeof RmList]?: Handler } & { [id: number]: Handler };
  /** Requests that sign a player in, by number. They come before the connection has a player. */
  entrances?: Record<number, Entrance>;
  /** Stores of the goods that this feature keeps, by their coding in reward strings. */
  goods?: Record<string, Store>;
  /** Gives a role that has just been created what it starts with. */
  newRole?(player: Player): void;
  /** Fields that this feature adds to the login reply. */
  loginReply?(player: Player): Record<string, unknown>;
  /** Called after the reply to a login or a reconnection. Pushes what the client needs from the start. */
  entered?(player: Player): void;
  /** Called before the player's first request of a new day, `days` after the last day that they played. */
  newDay?(player: Player, days: number): void;
  /** Called once a day for each game server that has players, whether they are there or not. */
  midnight?(zone: Zone): void;
  /** Called for each game server when the program has started. Goes on with what was under way when it ended. */
  resumed?(zone: Zone): void;
  /** Finds a person without an account, such as a neighbour, by the reference that was saved. */
  recall?(world: World, reference: unknown): Player | undefined;
  /**
   * Gives a new account that starts far into the game what it would own by then. Its heroes are there already, and
   * `player.past` is the campaign stage that it has passed. A slice can use that for its first state, too:
   * `slice('…', ({ past }) => …)`.
   */
  dress?(player: Player): void;
  /** How far the player is, by kind of condition in the table "function". */
  reached?: Record<number, (player: Player) => number>;
  /**
   * Values that this feature adds to each hero of the line-up. `{ att: 100 }` adds 100; the hero's percentages don't
   * raise it.
   */
  lineUpGains?(player: Player): Values;
  /** Values that this feature adds to one hero, in the same way. */
  heroGains?(player: Player, hero: Hero): Values;
  /** Called when the player has taken another name. */
  renamed?(player: Player): void;
  /** Called when the line-up has other heroes, or the same heroes in other places. */
  linedUp?(player: Player): void;
  /** Called when a hero leaves for good. Frees what the hero wore and the places it had. */
  heroGone?(player: Player, hero: Hero): void;
  /** Called when the hero `to` takes the place of `from` in the line-up. Passes on what `from` wore. */
  handsOver?(player: Player, from: Hero, to: Hero): void;
  /** The kinds of things that the forge melts, by their name in its requests. */
  melts?: Record<string, Melt>;
  /**
   * What using an item does, by the item's id, if its row doesn't just hold a reward. Returns what was gained. Only one
   * item is used up, however many the player has chosen.
   */
  uses?: Record<number, (player: Player) => string>;
  /** How many attempts are free today, by the id of their permission. Undefined where the table's number holds. */
  freeAttempts?(player: Player, permission: number): number | undefined;
  /** Gives back attempts that return with time. Called before the client is told how many are left. */
  recoverAttempts?(player: Player): void;
  /** Rules of single shops, by the shop's number. */
  shops?: Record<number, ShopRules>;
  /** Rules of events and of what they sell, by their kind (`s_type`) or by the number of their hall. */
  kinds?: Record<number, HallRules>;
  halls?: Record<number, HallRules>;
  /**
   * Called when the player has paid money for goods. Gives what they contain. Events note the payment in their records
   * instead, by `bought` of their hall.
   */
  paid?(player: Player, goods: ShopRow): void;
  /** Called for everything that players do, as told by `countDeed`. */
  countDeed?(player: Player, deed: Deed, amount: number): void;
  /** Fields of a player's profile, as others see it. */
  profile?(player: Player): object;
  /** Fields of one hero in a player's profile, such as what the hero wears. */
  heroProfile?(player: Player, hero: Hero): object;
  /**
   * The score by which players are ranked, by the number of the ranking. It is asked of all neighbours, so it can't use
   * line-ups: those would all have to be made.
   */
  boards?: Record<number, (player: Player) => number>;
  /** Commands of the tester's console, by the word before the "|". The handler gets the text after it. */
  console?: Record<string, (player: Player, argument: string) => void>;
  /** Calls of the login service, by the beginning of their path. Their answers are sent as JSON. */
  http?: Record<string, (world: World, call: HttpCall) => unknown>;
}

export interface Melt {
  /** Function that has to be open. */
  fun: number;
  /** How many things may be melted at once. */
  most: number;
  /**
   * What the player gets back for a thing. Refuses what may not be melted. With `renews` the thing stays, and only its
   * growth is given back.
   */
  worth(player: Player, id: number, renews: boolean): string;
  take(player: Player, id: number): void;
  renew?(player: Player, id: number): void;
  /** The grade of a thing, which decides the price of renewing it. */
  gradeOf?(player: Player, id: number): number;
}

export interface ShopRules {
  /** Whether the player may buy that many now. */
  sells?(player: Player, goods: ShopRow, count: number): boolean;
  /** The error code if not, where players should know the reason. */
  refusal?: number;
  sold?(player: Player, goods: ShopRow): void;
  /** Fields that the shop's list has besides the counts. */
  tells?(player: Player): object;
}

/**
 * What every event keeps for a player while its turn lasts. Events can add fields of their own. The client gets them
 * all.
 */
export interface EventRecord {
  shopId: number;
  /** In milliseconds, like the other times. */
  startTime: number;
  endTime: number;
  /** By the id of goods: 0 can be claimed, 1 is claimed already. */
  goodsMap: Record<number, number>;
  /** How often the player has paid for goods, by their id. */
  limitMap: Record<number, number>;
  /** Draws that were made. */
  useCnt?: number;
}

/** What can be claimed: goods of a shop, or a row of "hd_luckbox". */
export interface Claimable {
  id?: number;
  shop_id?: number;
  reward?: string;
}

/** `Own` are the fields that only this event has in its record. */
export interface HallRules<Own extends object = {}> {
  /** Makes the event's own fields for a new record. */
  begin?(player: Player, startTime: number): Own;
  /** Counts a deed. Returns true if the record has changed and the client has to be told. */
  countDeed?(player: Player, record: EventRecord & Own, deed: Deed, amount: number): boolean;
  /** Notes that the player has paid for goods. By default they are marked 0, and `limitMap` counts one more. */
  bought?(player: Player, record: EventRecord & Own, goods: ShopRow): void;
  /** Called when the player has paid money for anything while the event is on. */
  recharged?(player: Player, record: EventRecord & Own, rmb: number): void;
  /** Marks goods as claimed, if the player may claim them. By default, players may claim goods marked 0. */
  claim?(player: Player, record: EventRecord & Own, goods: Claimable): boolean;
  /** Claims name rows of "hd_luckbox". These ask for a number of draws, which `useCnt` counts. */
  milestones?: true;
  /** Called when a tester's account joins that has played on `evenings` earlier evenings of the event. */
  played?(player: Player, record: EventRecord & Own, evenings: number): void;
  /** Called when the player's next day begins, `days` after the last. Daily limits start again by themselves. */
  newDay?(player: Player, record: EventRecord & Own, days: number): void;
  /** Goods that the player has earned but not claimed when the turn ends. By default those marked 0. */
  due?(player: Player, record: EventRecord & Own): string;
  /** Whether nothing is left for the player to do in the event. Then it closes for this player before its turn ends. */
  isSpent?(player: Player, record: EventRecord & Own): boolean;
  /** Sends pushes of the event's own, whenever the client is told of the record. */
  tells?(player: Player, record: EventRecord & Own): void;
}

/**
 * Answers a request. The body is not checked yet. A body that is no record, such as a bare number, comes as
 * `{ value }`.
 */
export type Handler<Sent = any, Answer = unknown> = ((player: Player, body: Record<string, unknown>) => Answer) & {
  readonly sent?: Sent;
};

/**
 * Makes a handler that reads its fields by a shape. The client's `command` knows the types of the fields and of the
 * answer.
 */
export function request<S extends Shape, Answer>(
  shape: S,
  run: (player: Player, body: Body<S>) => Answer,
): Handler<Asked<S>, Answer> {
  return (player, body) => run(player, readBody(shape, body));
}

/** Links a connection to a player. The notice is for the connection that the player had before. */
export type Entrance = (
  world: World,
  body: Record<string, unknown>,
  isGuest: boolean,
) => { player: Player; reply: object; notice?: number };

interface HttpCall {
  /** The rest of the path, behind the beginning that the feature has named. */
  rest: string;
  form: Record<string, string>;
  /** Where the caller reached this server. */
  host: string;
  port: number;
}

/** Keeps all goods of one coding, for every player. */
export interface Store {
  held(player: Player, id: number): number;
  /** Adds `count` goods, or takes them if `count` is negative, and tells the client. */
  add(player: Player, id: number, count: number): void;
  /** The error for players who have too few. */
  shortage?: number;
  /** Whether a thing with that id exists. Left out where the id means nothing. */
  exists?(id: number): boolean;
  /** Each thing has a record of its own, as heroes have. So only a limited number can be given at once. */
  isSingle?: boolean;
}

const sliceNames = new Set<string>();
/**
 * State that a feature keeps for each player: `const saved = slice('garden', () => ({ … }))`. It is made when it is first
 * asked for, and saved under its name. That name never changes, even if the file gets another one.
 * With `(zone: Zone) => …` all players of a game server share it, with `(world: World) => …` those of all game servers.
 * `initial` also runs after a restart, for fields that were added since then. It must change nothing.
 * Only slices that were asked for are saved. So ask again in a timer, and when a fight is settled, before you change
 * one.
 */
export function slice<S extends object, Keeper extends Owner = Player>(
  name: string,
  initial: (owner: Keeper) => S & Plain<S>,
) {
  if (sliceNames.has(name)) throw new Error(`Two slices are called '${name}', and would overwrite each other.`);
  sliceNames.add(name);
  const cells = new WeakMap<Keeper, { state: object }>();
  return (owner: Keeper): S => {
    let cell = cells.get(owner);
    if (!cell) {
      const fresh = initial(owner);
      cells.set(owner, (cell = owner.memory?.recall(owner, name, fresh) ?? { state: fresh }));
    }
    owner.memory?.touch(cell as Cell);
    return cell.state as S;
  };
}

/**
 * State that is lost when the server ends: timers, fights that go on, and values that are worked out from other state.
 */
export function transient<S extends object, Keeper extends object = Player>(initial: (owner: Keeper) => S) {
  const states = new WeakMap<Keeper, S>();
  return (owner: Keeper): S => {
    let state = states.get(owner);
    if (!state) states.set(owner, (state = initial(owner)));
    return state;
  };
}
