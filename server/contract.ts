import type { EndRecord } from '../src/battle/records';
import type { RmList } from '../src/core/net/RmList';
import type { Handler } from './core/feature';
import type * as features from './features';
import type { entrances } from './login/login';

// What client and server say to each other, as the handlers of the requests declare it. Types only: the client's
// `command` reads them, and nothing of the server comes along.

type Features = typeof features;
type Requests = { [F in keyof Features]: Features[F] extends { requests: infer R } ? R : never }[keyof Features];
type Named<Name, R = Requests> = R extends unknown ? (Name extends keyof R ? R[Name] : never) : never;
type Handlers = { [Name in keyof typeof RmList as (typeof RmList)[Name]['command']]: Named<Name> };
type HandlerOf<Id> = Id extends keyof typeof entrances
  ? Handler<any, ReturnType<(typeof entrances)[Id]>['reply']>
  : Id extends keyof Handlers
    ? [Handlers[Id]] extends [never]
      ? Unknown
      : Handlers[Id]
    : Unknown;
/** Requests that aren't answered here, or whose handler is chosen while the game runs: anything goes. */
type Unknown = Handler<any, any>;

/** What the request with that number takes. */
export type Sent<Id extends number> = HandlerOf<Id> extends Handler<infer S, unknown> ? S : never;
/** What it answers; the end of a fight goes to the battle instead. */
export type Answer<Id extends number> = Heard<ReturnType<HandlerOf<Id>>>;
/** What comes back whenever there is something to tell, the end of a fight included: tests read that. */
export type Told<Id extends number> = Exclude<ReturnType<HandlerOf<Id>>, void>;
type Heard<A> = A extends EndRecord ? never : A extends void ? undefined : A;

type Adding = {
  [F in keyof Features]: Features[F] extends { loginReply: (player: never) => infer R } ? (all: R) => void : never;
}[keyof Features];
/** What the features add to the reply of a login: the fields of all of them. */
export type AddedAtLogin = Adding extends (all: infer R) => void ? R : never;
