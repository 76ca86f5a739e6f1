import { Codes, Refusal } from './refusal';

// Requests come from outside and may hold anything. So each names the kinds of its fields, and its handler gets only
// values that fit:
//   request({ pid: id, cnt: count, tag: optional(text, '') }, (player, { pid, cnt, tag }) => …)

/** Checks a field of a request and returns its value, or refuses. `Sent` is what the client may send. */
export type Kind<T, Sent = T> = ((value: unknown) => T) & { readonly sent?: Sent };
export type Shape = Record<string, Kind<unknown, any>>;
export type Body<S extends Shape> = { [K in keyof S]: ReturnType<S[K]> };
type SentAs<K> = K extends Kind<unknown, infer Sent> ? Sent : never;
type Optional<S extends Shape> = { [K in keyof S]: undefined extends SentAs<S[K]> ? K : never }[keyof S];
/** What the client has to send to fit a shape. */
export type Asked<S extends Shape> =
  | ({ [K in Exclude<keyof S, Optional<S>>]: SentAs<S[K]> } & { [K in Optional<S>]?: SentAs<S[K]> })
  | (keyof S extends Optional<S> ? undefined : never)
  | (S extends { value: infer K } ? SentAs<K> : never);

export function readBody<S extends Shape>(shape: S, body: Record<string, unknown>): Body<S> {
  return Object.fromEntries(Object.entries(shape).map(([name, kind]) => [name, kind(body[name])])) as Body<S>;
}

const refuse = (): never => {
  throw new Refusal(Codes.malformed);
};

/**
 * A whole number from 0 up, such as an id or a place. Digits as text are accepted too, as the client sends some ids so.
 */
export const id: Kind<number, number | string> = (value) => {
  const number = typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
  return Number.isSafeInteger(number) && (number as number) >= 0 ? (number as number) : refuse();
};

/** One of a few numbers. */
export const oneOf =
  <N extends number>(...numbers: N[]): Kind<N, number> =>
  (value) =>
    numbers.find((number) => number === id(value)) ?? refuse();

/** A whole number from the first to the last, both included. */
export const within =
  (first: number, last: number): Kind<number> =>
  (value) => {
    const number = id(value);
    return number >= first && number <= last ? number : refuse();
  };

/** How many of something. */
export const count = within(1, 99999);

export const textUpTo =
  (length: number): Kind<string> =>
  (value) =>
    typeof value === 'string' && value.length >= 1 && value.length <= length ? value : refuse();

/** What a player wrote, or a name: 1 to 500 characters. */
export const text = textUpTo(500);

/** A boolean. 1 and 0 are accepted too. */
export const flag: Kind<boolean, boolean | number> = (value) =>
  value === true || value === 1 ? true : value === false || value === 0 ? false : refuse();

/** A list of up to 500 values of one kind. */
export const list =
  <T, Sent>(kind: Kind<T, Sent>): Kind<T[], Sent[]> =>
  (value) =>
    Array.isArray(value) && value.length <= 500 ? value.map(kind) : refuse();

/** A value for each of up to 500 ids. */
export const byId =
  <T, Sent>(kind: Kind<T, Sent>): Kind<Map<number, T>, Record<number, Sent>> =>
  (value) => {
    if (typeof value !== 'object' || value === null) return refuse();
    return new Map(list((key) => [id(key), kind(value[key as keyof object])] as const)(Object.keys(value)));
  };

/** Makes a field optional. `absent` is its value if the client leaves it out. */
export const optional =
  <T, Sent>(kind: Kind<T, Sent>, absent: T): Kind<T, Sent | undefined> =>
  (value) =>
    value === undefined || value === null ? absent : kind(value);
