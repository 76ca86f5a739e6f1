import { guard } from '../engine/report';
import { single } from '../engine/single';
import type { Days, Events, Goods, Lessons, MainScreen, Messages, Road, Screens, Services } from './hooks';
import type { Way } from './ui/places';

/** First field of a way that leads to a window, as in "1,233,0". */
const WINDOW = '1';

/**
 * What a feature hooks into: `hooks.ts` tells of each. Each feature folder exports one in its `feature.ts`, and
 * `src/features.ts` lists them. Code in engine and core asks that list, and never imports a feature. Widgets may import what
 * a feature knows, such as its data, events and tables, and ask the list for its views.
 */
export interface Feature extends Screens, Messages, Road, Days, MainScreen, Goods, Events, Services, Lessons {}

/** Checks the record's type and returns it: a feature is data. */
export const feature = (hooks: Feature): Feature => hooks;

class FeatureList {
  all: readonly Feature[] = [];
}

export const features = (): readonly Feature[] => single(FeatureList).all;
export function setFeatures(all: readonly Feature[]): void {
  single(FeatureList).all = all;
}

type Hooks = {
  [K in keyof Feature]-?: NonNullable<Feature[K]> extends (...args: any[]) => void ? K : never;
}[keyof Feature];
type Arguments<K extends Hooks> = Parameters<NonNullable<Feature[K]>>;
type Answer<K extends Hooks> = ReturnType<NonNullable<Feature[K]>> | undefined;

const call = <K extends Hooks>(one: Feature, hook: K, args: Arguments<K>): Answer<K> =>
  (one[hook] as ((...args: unknown[]) => Answer<K>) | undefined)?.(...args);

/** Calls a hook of every feature that has it: `tellFeatures('newDay')`. */
export function tellFeatures<K extends Hooks>(hook: K, ...args: Arguments<K>): void {
  for (const feature of features()) guard(hook, () => call(feature, hook, args));
}

/** The first answer that isn't "no": `askFeatures('showDetail', record)`. */
export function askFeatures<K extends Hooks>(hook: K, ...args: Arguments<K>): Answer<K> {
  for (const feature of features()) {
    const answer = call(feature, hook, args);
    if (answer !== undefined && answer !== false) return answer;
  }
  return undefined;
}

/** Hooks that are tables: everything but functions and lists. */
type Tables = {
  [K in keyof Feature]-?: NonNullable<Feature[K]> extends ((...args: any[]) => any) | readonly any[] ? never : K;
}[keyof Feature];
type Entry<K extends Tables> = NonNullable<NonNullable<Feature[K]>[keyof NonNullable<Feature[K]>]>;

/** The first feature's entry under a key of one of its tables. */
export function fromFeatures<K extends Tables>(table: K, key: string | number): Entry<K> | undefined {
  for (const feature of features()) {
    const entry = (feature[table] as Record<string, Entry<K>> | undefined)?.[key];
    if (entry) return entry;
  }
  return undefined;
}

/** All entries under a key, of which each feature may have one. */
export const allFromFeatures = <K extends Tables>(table: K, key: string | number): Entry<K>[] =>
  features().flatMap((feature) => (feature[table] as Record<string, Entry<K>> | undefined)?.[key] ?? []);

/** What opens a place: its own gate, or else that of the window which it leads to. */
export function gateOf(place?: { gate?: number; way: Way }): number | undefined {
  const [kind, window] = typeof place?.way === 'string' ? place.way.split(',') : [];
  return place?.gate ?? (kind === WINDOW ? fromFeatures('windows', window)?.gate : undefined);
}

const isOpenTo = (fun: number | undefined, enters: boolean): boolean =>
  !fun || features().every((feature) => feature.isOpen?.(fun, enters) ?? true);
/** Whether the gate of a function lets the player in. */
export const isOpen = (fun: number | undefined): boolean => isOpenTo(fun, false);
/** Whether it lets in a player who wants to enter now, and is told why if the gate is closed. */
export const mayEnter = (fun: number | undefined): boolean => isOpenTo(fun, true);
