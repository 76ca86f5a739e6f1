import { guard } from '../engine/report';
import { single } from '../engine/single';
import type { Moments, Services, Tables } from './hooks';
import type { Way } from './ui/places';

/** First value of a way that leads to a window, such as "1,233,0". */
const WINDOW = '1';

/**
 * Everything by which a feature connects to the client. `hooks.ts` explains each hook. Each feature's folder exports
 * one such record in its `feature.ts`, where `src/features.ts` finds it. Engine and core call these hooks and never
 * import a feature. Widgets may import a feature's data, events and tables, but find its views through hooks.
 */
export interface Feature extends Tables, Moments, Services {}

/** Returns the record as it is. This lets the compiler check its type. */
export const feature = (hooks: Feature): Feature => hooks;

class FeatureList {
  all: readonly Feature[] = [];
}

export const features = (): readonly Feature[] => single(FeatureList).all;
export function setFeatures(all: readonly Feature[]): void {
  single(FeatureList).all = all;
}

type Hooks = keyof (Moments & Services);
type Arguments<K extends Hooks> = Parameters<NonNullable<Feature[K]>>;
type Answer<K extends Hooks> = ReturnType<NonNullable<Feature[K]>> | undefined;

const call = <K extends Hooks>(one: Feature, hook: K, args: Arguments<K>): Answer<K> =>
  (one[hook] as ((...args: unknown[]) => Answer<K>) | undefined)?.(...args);

/** Calls a hook of every feature that has it: `tellFeatures('newDay')`. */
export function tellFeatures<K extends Hooks>(hook: K, ...args: Arguments<K>): void {
  for (const feature of features()) guard(hook, () => call(feature, hook, args));
}

/**
 * Calls a hook of one feature after another, until one returns something other than undefined or false:
 * `askFeatures('showDetail', record)`.
 */
export function askFeatures<K extends Hooks>(hook: K, ...args: Arguments<K>): Answer<K> {
  for (const feature of features()) {
    const answer = call(feature, hook, args);
    if (answer !== undefined && answer !== false) return answer;
  }
  return undefined;
}

type Entry<K extends keyof Tables> = NonNullable<NonNullable<Feature[K]>[keyof NonNullable<Feature[K]>]>;

/** Returns the entry under a key of a table hook, from the first feature that has one. */
export function fromFeatures<K extends keyof Tables>(table: K, key: string | number): Entry<K> | undefined {
  for (const feature of features()) {
    const entry = (feature[table] as Record<string, Entry<K>> | undefined)?.[key];
    if (entry) return entry;
  }
  return undefined;
}

/** Returns the entries under a key of a table hook from all features. */
export const allFromFeatures = <K extends keyof Tables>(table: K, key: string | number): Entry<K>[] =>
  features().flatMap((feature) => (feature[table] as Record<string, Entry<K>> | undefined)?.[key] ?? []);

/**
 * The function that must be open for a button or building. This is its own gate, or else that of the window that it
 * leads to.
 */
export function gateOf(place?: { gate?: number; way: Way }): number | undefined {
  const [kind, window] = typeof place?.way === 'string' ? place.way.split(',') : [];
  return place?.gate ?? (kind === WINDOW ? fromFeatures('windows', window)?.gate : undefined);
}

const isOpenTo = (fun: number | undefined, enters: boolean): boolean =>
  !fun || features().every((feature) => feature.isOpen?.(fun, enters) ?? true);
/** Whether a function is open to the player. */
export const isOpen = (fun: number | undefined): boolean => isOpenTo(fun, false);
/** Whether a function is open to a player who wants to use it now. If it is closed, a message says why. */
export const mayEnter = (fun: number | undefined): boolean => isOpenTo(fun, true);
