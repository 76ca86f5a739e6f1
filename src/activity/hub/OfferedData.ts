import { type Feature, features, isOpen } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { type Sign, signOf } from '../../core/ui/places';
import { RoleData } from '../../player/RoleData';
import { ShopHallDefinition } from '../../shop/tables';
import { TimeHdData } from '../timed/TimeHdData';
import { ActivityData } from './ActivityData';

// The events that a window offers now. Features add their tabs by the hook `tabs`. Windows, the icons of the main
// screen and red dots all ask here.

export interface Offered {
  idx: number;
  /** The event of the tab; 0 if it belongs to none. */
  hall: number;
  entry: TabEntry;
}

/** The event that now has this tab; 0 for none. */
function hallOf({ kind, hall = 0, isOn, stays }: TabEntry): number {
  if (kind) return TimeHdData.instance.getBol(kind);
  // The server announces some events in messages of their own.
  if (isOn) return hall;
  const { actList } = ActivityData.instance;
  return ActivityData.instance.getActState([hall]) || (actList[hall] && stays?.(hall)) ? hall : 0;
}

function offer(idx: number, entry: TabEntry): Offered | undefined {
  if ((entry.paid && !Main.showGold) || (entry.notOn && Main.VERSION(entry.notOn))) return undefined;
  const hall = hallOf(entry);
  const isOn = entry.isOn?.() ?? (hall > 0 || !(entry.kind || entry.hall));
  return isOn && isOpen(entry.gate) ? { idx, hall, entry } : undefined;
}

type Entries = [idx: number, entry: TabEntry][];
/** Tabs in order, by the features that have them. Red dots need them very often, so they are sorted only once. */
const known = new WeakMap<readonly Feature[], Map<string, Entries>>();

/** The tabs of a window, in order. "247.3b" comes after "247.3", and is shown only while that one is off. */
function entriesOf(window: string): Entries {
  const all = features();
  const byWindow = known.get(all) ?? inOrder(all);
  known.set(all, byWindow);
  return byWindow.get(window) ?? [];
}

function inOrder(all: readonly Feature[]): Map<string, Entries> {
  const byWindow = new Map<string, Entries>();
  // Plain comparison already puts letters after their numbers. Comparing by the rules of a language would take a phone
  // a tenth of a second.
  for (const [key, entry] of all
    .flatMap(({ tabs = {} }) => Object.entries(tabs))
    .sort(([a], [b]) => (a < b ? -1 : 1))) {
    const [window, place] = key.split('.');
    const entries = byWindow.get(window) ?? [];
    byWindow.set(window, entries);
    entries.push([Number.parseInt(place, 10), entry]);
  }
  for (const entries of byWindow.values()) entries.sort(([a], [b]) => a - b);
  return byWindow;
}

/** The tabs that a window has now. Tabs in `order` come first, in that order, and then all others by their numbers. */
export function offered(window: string, order: readonly number[] = []): Offered[] {
  const tabs = new Map<number, Offered>();
  for (const [idx, entry] of entriesOf(window)) {
    const tab = tabs.has(idx) ? undefined : offer(idx, entry);
    if (tab) tabs.set(idx, tab);
  }
  const placeOf = ({ idx }: Offered) => (order.includes(idx) ? order.indexOf(idx) : order.length + idx);
  return [...tabs.values()].sort((a, b) => placeOf(a) - placeOf(b));
}

type DayMark = keyof RoleData & `isTrue${string}`;
/** Whether the player hasn't looked at the event or the window with this mark today. */
export const isNewToday = (mark = ''): boolean => RoleData.instance[mark as DayMark] === true;
export function lookedAt(mark = ''): void {
  if (isNewToday(mark)) RoleData.instance[mark as DayMark] = false as never;
}

/** Whether a tab has a red dot: something is due there, or the player hasn't looked today. */
export const noteOf = ({ entry, hall }: Offered): boolean => entry.note?.(hall) || isNewToday(entry.daily);

/** For tabs that don't have the name of their event. */
export const named = (textId: number): Pick<TabEntry, 'name'> => ({ name: () => getLanguage(textId) });
export const eventName = ({ entry, hall }: Offered): string =>
  entry.name?.() ?? ShopHallDefinition.instance.getVo(hall).name;

/**
 * The state of a window's icon on the main screen. It is there while the window has any tab. `daily` is the window's own
 * mark of the day.
 */
export function signOfWindow(window: string, daily?: string): Sign {
  const tabs = offered(window);
  return signOf(tabs.length > 0, isNewToday(daily) || tabs.some(noteOf));
}
