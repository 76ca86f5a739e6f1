import { Codes, Refusal } from './refusal';

// What requests carry comes from outside. A request names the kinds of its fields, and its handler gets only what fits:
//   request({ pid: id, cnt: count, tag: optional(text, '') }, (player, { pid, cnt, tag }) => …)

/** Makes a field's value of whatever came in, or refuses it. */
export type Kind<T> = (value: unknown) => T;
export type Shape = Record<string, Kind<unknown>>;
export type Body<S extends Shape> = { [K in keyof S]: ReturnType<S[K]> };

export function readBody<S extends Shape>(shape: S, body: Record<string, unknown>): Body<S> {
  return Object.fromEntries(Object.entries(shape).map(([name, kind]) => [name, kind(body[name])])) as Body<S>;
}

const refuse = (): never => {
  throw new Refusal(Codes.malformed);
};

/** A whole number from 0 up, such as an id or a place. Digits will do too: the client sends some ids as text. */
export const id: Kind<number> = (value) => {
  const number = typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
  return Number.isSafeInteger(number) && (number as number) >= 0 ? (number as number) : refuse();
};

/** One of a few numbers. */
export const oneOf =
  <N extends number>(...numbers: N[]): Kind<N> =>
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

/** True and false, also as 1 and 0. */
export const flag: Kind<boolean> = (value) =>
  value === true || value === 1 ? true : value === false || value === 0 ? false : refuse();

/** Up to 500 values of one kind. */
export const list =
  <T>(kind: Kind<T>): Kind<T[]> =>
  (value) =>
    Array.isArray(value) && value.length <= 500 ? value.map(kind) : refuse();

/** A value for each of up to 500 ids. */
export const byId =
  <T>(kind: Kind<T>): Kind<Map<number, T>> =>
  (value) => {
    if (typeof value !== 'object' || value === null) return refuse();
    return new Map(list((key) => [id(key), kind(value[key as keyof object])] as const)(Object.keys(value)));
  };

/** Stands in for a field that the client may leave out. */
export const optional =
  <T>(kind: Kind<T>, absent: T): Kind<T> =>
  (value) =>
    value === undefined || value === null ? absent : kind(value);
