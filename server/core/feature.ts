import type { Deed } from '../../content/tables/deeds';
import type { Values } from '../../src/config/growth';
import type { RequestName } from '../../src/core/net/RmList';
import type { ShopVo } from '../../src/shop/tables';
import type { Piece } from '../player/equipment';
import type { Hero } from '../player/heroes';
import { type Asked, type Body, readBody, type Shape } from './body';
import type { Cell, Owner, Plain } from './memory';
import type { Player } from './player';
import type { Row } from './tables';
import type { World, Zone } from './world';

// A feature is a file like `server/social/email.ts`, which `server/features.ts` names: `slice` keeps its own state of each
// player, and `requests` are what players ask of it.
//
// Requests bear their names from RmList. The client's `command` knows from here what each takes and answers.
// A handler checks everything first, then changes something. What it returns is the reply's data; what it throws as a
// Refusal is the error that the player sees. It only ever gets the player who asked.
// `grant` and `pay` (goods.ts) move goods and tell the client its new totals before the reply. `player.push` sends any
// other push before the reply, and `player.world.afterReply` lets one follow it. Time and chance come from
// `player.world.now()` and `.random()`, days and weeks from days.ts, rules from the rows in content/tables/.
// A request that begins a fight ends with `return startBattle(player, { foes, takes, settle })` (battle/battles.ts).

export type ShopRow = Row<typeof ShopVo>;

export interface Feature {
  /** By their names in RmList; tests may bring some of their own, by number. */
  requests?: { [Name in RequestName]?: Handler } & { [id: number]: Handler };
  /** By the coding that reward strings use for it: things that this feature keeps. */
  goods?: Record<string, Store>;
  /** Gives a role that has just been created what it starts with. */
  newRole?(player: Player): void;
  /** Fields that this feature adds to the login reply. */
  loginReply?(player: Player): Record<string, unknown>;
  /** After the reply of a login or a reconnection: pushes what the client has to hold from the start. */
  entered?(player: Player): void;
  /** Before the first request that a player makes on another day than the last, which may be some days ago. */
  newDay?(player: Player, days: number): void;
  /** Called once a day for each game server that has players, whether they are there or not. */
  midnight?(zone: Zone): void;
  /** Called when the server has begun, for the first time or again: takes up what has waited for its time. */
  resumed?(zone: Zone): void;
  /** Finds a person who is not a player, such as a neighbour, by what was saved of them. */
  recall?(world: World, reference: unknown): Player | undefined;
  /**
   * Gives an account that has been played for long what it has by then: its heroes stand, and `player.past` is the stage
   * that it began at. State of its own may begin there by itself: `slice('…', ({ past }) => …)`.
   */
  dress?(player: Player): void;
  /** What the player has of a kind of condition of the table "function". */
  reached?: Record<number, (player: Player) => number>;
  /** What this feature gives to each hero of the line-up: `{ att: 100 }` adds 100, which the hero's percents don't raise. */
  lineUpGains?(player: Player): Values;
  /** What this feature gives to one hero, in the same way. */
  heroGains?(player: Player, hero: Hero): Values;
  /** The player bears another name now. */
  renamed?(player: Player): void;
  /** Other heroes stand in the line-up, or elsewhere in it. */
  linedUp?(player: Player): void;
  /** A hero leaves for good: frees what it wore, and its places. */
  heroGone?(player: Player, hero: Hero): void;
  /** One hero takes another's place in the line-up: what was worn goes along. */
  handsOver?(player: Player, from: Hero, to: Hero): void;
  /** A piece goes into the bag where another is put on: what was done for it goes along. */
  takesOver?(player: Player, from: Piece, to: Piece): void;
  /** What the forge melts, by the word that its requests use. */
  melts?: Record<string, Melt>;
  /**
   * What using an item does, by its id, where it isn't a reward of its row. The answer is what was gained. One is enough,
   * however many the player would use.
   */
  uses?: Record<number, (player: Player) => string>;
  /** How many attempts of a kind are free today, where it isn't what the table says; by their permission. */
  freeAttempts?(player: Player, permission: number): number | undefined;
  /** By shop. */
  shops?: Record<number, ShopRules>;
  /** Events and what is sold in them, by their kind (`s_type`) or by the number of their hall. */
  kinds?: Record<number, HallRules>;
  halls?: Record<number, HallRules>;
  /** A payment has come for goods: gives what they bring. Events keep it in their records, by `bought` of their hall. */
  paid?(player: Player, goods: ShopRow): void;
  /** Hears of everything that players do, as told by `did`. */
  did?(player: Player, deed: Deed, amount: number): void;
  /** Fields of a player's profile, as others see it. */
  profile?(player: Player): object;
  /** Fields of one of the heroes in it, such as what it wears. */
  heroProfile?(player: Player, hero: Hero): object;
  /** What players are ranked by, by the number of the ranking. Asked of all neighbours: no line-ups here. */
  boards?: Record<number, (player: Player) => number>;
  /** Lines of the tester's console, by the word before the "|"; the handler gets the text behind it. */
  console?: Record<string, (player: Player, argument: string) => void>;
  /** Calls of the login service, by the beginning of their path. What they return is answered as JSON. */
  http?: Record<string, (world: World, call: HttpCall) => unknown>;
}

export interface Melt {
  /** Function that has to be open. */
  fun: number;
  /** How many things may be melted at once. */
  most: number;
  /**
   * What the player gets back for a thing; refuses what may not be melted. `renews`: the thing stays, and only its
   * growth is given back.
   */
  worth(player: Player, id: number, renews: boolean): string;
  take(player: Player, id: number): void;
  renew?(player: Player, id: number): void;
  /** The grade of a thing, on which the price of renewing it depends. */
  gradeOf?(player: Player, id: number): number;
}

export interface ShopRules {
  /** Whether the player may buy that number now. */
  sells?(player: Player, goods: ShopRow, count: number): boolean;
  sold?(player: Player, goods: ShopRow): void;
  /** What its list tells besides the counts. */
  tells?(player: Player): object;
}

/** What every event keeps for a player while its turn lasts; `HallRules` names what one keeps besides. The client reads all. */
export interface EventRecord {
  shopId: number;
  /** In milliseconds, as the other times. */
  startTime: number;
  endTime: number;
  /** When it comes again, if `returns` asks for that. */
  nextTime?: number;
  /** By goods: 0 waits to be claimed, 1 is claimed. */
  goodsMap: Record<number, number>;
  /** By goods, how often they were paid. */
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

/** `Own` are the fields that only this event has. */
export interface HallRules<Own extends object = {}> {
  /** First fields of the record. */
  begin?(player: Player, startTime: number): Own;
  /** Answers true if the record has changed and the client has to be told. */
  did?(player: Player, record: EventRecord & Own, deed: Deed, amount: number): boolean;
  /** Paid. If left out: mark 0, one more in `limitMap`. */
  bought?(player: Player, record: EventRecord & Own, goods: ShopRow): void;
  /** Money was paid, for whatever it may be, while the event is on. */
  recharged?(player: Player, record: EventRecord & Own, rmb: number): void;
  /** Marks what is claimed, if it may be. If left out: marks of 0 only. */
  claim?(player: Player, record: EventRecord & Own, goods: Claimable): boolean;
  /** Whether claims name rows of "hd_luckbox": the draws that those ask for are counted in `useCnt`. */
  milestones?: true;
  /** What players save for it outlasts its turn: whoever comes too late is told when the next one begins. */
  returns?: true;
  /** Somebody joins who has played on so many evenings of the event before, as testers' accounts have. */
  played?(player: Player, record: EventRecord & Own, evenings: number): void;
  /** Called when the player's next day begins, `days` after the last. Daily limits are renewed anyway. */
  newDay?(player: Player, record: EventRecord & Own, days: number): void;
  /** Goods that were earned but not claimed when the turn ends. If left out: those marked 0. */
  due?(player: Player, record: EventRecord & Own): string;
  /** The player can do nothing there any more: it is closed for them, though its turn goes on. */
  isSpent?(player: Player, record: EventRecord & Own): boolean;
  /** Pushes of its own: whenever the client is told of the record. */
  tells?(player: Player, record: EventRecord & Own): void;
}

/** Gets the body as it came in; one that is no record, such as a bare number, comes as `{ value }`. */
export type Handler<Sent = any, Answer = unknown> = ((player: Player, body: Record<string, unknown>) => Answer) & {
  readonly sent?: Sent;
};

/**
 * A handler with the fields that it takes: it runs for the player who has sent them. The client's `command` knows both.
 */
export function request<S extends Shape, Answer>(
  shape: S,
  run: (player: Player, body: Body<S>) => Answer,
): Handler<Asked<S>, Answer> {
  return (player, body) => run(player, readBody(shape, body));
}

interface HttpCall {
  /** What follows the beginning that the feature named. */
  rest: string;
  form: Record<string, string>;
  /** Where the caller reached this server. */
  host: string;
  port: number;
}

/** Keeps one coding's things for every player. */
export interface Store {
  held(player: Player, id: number): number;
  /** Adds that many, or takes them when negative, and tells the client. */
  add(player: Player, id: number, count: number): void;
  /** Refusal for players who have too few. */
  shortage?: number;
  /** Whether there is such a thing; without this, the id means nothing. */
  exists?(id: number): boolean;
  /** Each has a record of its own, as heroes have: a limited number comes at once. */
  isSingle?: boolean;
}

/**
 * State that a feature keeps for each player, made when first asked for; it outlives the server under its name.
 * With `(zone: Zone) => …` or `(world: World) => …` it is what the players of a game server, or all of them, share.
 * `initial` is also asked after a restart, for fields that were added since: it must change nothing.
 * Only what is asked for is written down: in a timer, and when a fight is settled, ask again before you change anything.
 */
export function slice<S extends object, Keeper extends Owner = Player>(
  name: string,
  initial: (owner: Keeper) => S & Plain<S>,
) {
  const cells = new WeakMap<Keeper, { state: object; isOpen: boolean }>();
  return (owner: Keeper): S => {
    let cell = cells.get(owner);
    if (!cell) {
      const fresh = initial(owner);
      cells.set(owner, (cell = owner.memory?.recall(owner, name, fresh) ?? { state: fresh, isOpen: true }));
    }
    if (!cell.isOpen) owner.memory!.open(cell as Cell);
    return cell.state as S;
  };
}

/** A slice of state that ends with the server: timers, fights that go on, and what is reckoned from the rest. */
export function transient<S extends object, Keeper extends object = Player>(initial: (owner: Keeper) => S) {
  const states = new WeakMap<Keeper, S>();
  return (owner: Keeper): S => {
    let state = states.get(owner);
    if (!state) states.set(owner, (state = initial(owner)));
    return state;
  };
}
