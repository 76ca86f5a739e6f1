import { type Body, readBody, type Shape } from './body';
import type { Player } from './player';
import type { World } from './world';

// How to add a feature: write `server/mail.ts` and name it in `server/features.ts`.
//
//   const mail = slice(() => ({ letters: [] as Letter[] }));       its own state of each player, read as mail(player)
//
//   export const mailFeature: Feature = {
//     requests: {
//       /** WAR_EMAIL: every letter */
//       2400: request({}, (player) => mail(player).letters),
//       /** WAR_EMAILREAD: takes a letter's gifts */
//       2401: request({ id }, (player, { id }) => {
//         const letter = mail(player).letters.find((letter) => letter.id === id && !letter.taken);
//         if (!letter) throw new Refusal(Codes.missing);
//         letter.taken = true;
//         grant(player, letter.reward);
//       }),
//     },
//   };
//
// A handler checks everything first, then changes something. What it returns is the reply's data; what it throws as a
// Refusal is the error that the player sees. It only ever gets the player who asked.
// `grant` and `pay` (goods.ts) move goods and tell the client its new totals before the reply. `player.push` sends any
// other push before the reply, and `player.world.afterReply` lets one follow it. Time and chance come from
// `player.world.now()` and `.random()`, rules from the rows in content/tables/.

export interface Feature {
  /** By request id. */
  requests?: Record<number, Handler>;
  /** By the coding that reward strings use for it: things that this feature keeps. */
  goods?: Record<string, Store>;
  /** Gives a role that has just been created what it starts with. */
  newRole?(player: Player): void;
  /** Fields that this feature adds to the login reply. */
  loginReply?(player: Player): Record<string, unknown>;
  /** After the reply of a login or a reconnection: pushes what the client has to hold from the start. */
  entered?(player: Player): void;
  /** Before the first request that a player makes on another day than the last. */
  newDay?(player: Player): void;
  /** Lines of the tester's console, by the word before the "|"; the handler gets the text behind it. */
  console?: Record<string, (player: Player, argument: string) => void>;
  /** Calls of the login service, by the beginning of their path. What they return is answered as JSON. */
  http?: Record<string, (world: World, call: HttpCall) => unknown>;
}

/** Gets the body as it came in. */
export type Handler = (player: Player, body: Record<string, unknown>) => unknown;

/** A request's fields, and what is done with them for the player who sent it. */
export function request<S extends Shape>(shape: S, run: (player: Player, body: Body<S>) => unknown): Handler {
  return (player, body) => run(player, readBody(shape, body));
}

export interface HttpCall {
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
  /** What a player is told who has too few. */
  shortage?: number;
  /** Whether there is such a thing; without this, the id means nothing. */
  exists?(id: number): boolean;
}

/**
 * State that a feature keeps for each player, made when first asked for.
 * With `(zone: Zone) => …` or `(world: World) => …` it is what the players of a game server, or all of them, share.
 */
export function slice<S extends object, Owner extends object = Player>(initial: (owner: Owner) => S) {
  const states = new WeakMap<Owner, S>();
  return (owner: Owner): S => {
    let state = states.get(owner);
    if (!state) states.set(owner, (state = initial(owner)));
    return state;
  };
}
