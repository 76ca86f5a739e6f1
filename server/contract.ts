import type { EndRecord } from '../src/battle/records';
import type { RmList } from '../src/core/net/RmList';
import type { Handler } from './core/feature';
import type * as features from './features';
import type { entrances } from './login/login';

// Types of all requests and their answers, taken from the server's handlers. The client's `command` uses them. These
// are types only, so no code of the server gets into the client.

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
/** Requests without a handler here, or with one that is chosen at run time. They accept any type. */
type Unknown = Handler<any, any>;

/** What the request with that number takes. */
export type Sent<Id extends number> = HandlerOf<Id> extends Handler<infer S, unknown> ? S : never;
/** What the request answers. The end of a fight is left out, as it goes to the battle. */
export type Answer<Id extends number> = Heard<ReturnType<HandlerOf<Id>>>;
/** What the request answers, the end of a fight included. For tests. */
export type Told<Id extends number> = Exclude<ReturnType<HandlerOf<Id>>, void>;
type Heard<A> = A extends EndRecord ? never : A extends void ? undefined : A;

type Adding = {
  [F in keyof Features]: Features[F] extends { loginReply: (player: never) => infer R } ? (all: R) => void : never;
}[keyof Features];
/** All fields that features add to the reply of a login. */
export type AddedAtLogin = Adding extends (all: infer R) => void ? R : never;
