import { type Feature, features, isOpen } from '../../core/feature';
import type { Claims, TabEntry } from '../../core/hooks';
import { Main } from '../../core/startup/Main';
import { markToday, wasSince, wasToday } from '../../core/time/TimeInfoCommand';
import { type Sign, signOf } from '../../core/ui/places';
import { DAY } from '../../engine/units';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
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
function hallOf({ kind, hall }: TabEntry): number {
  if (kind) return TimeHdData.instance.getBol(kind);
  return hall && ActivityData.instance.getActState([hall]) ? hall : 0;
}

function offer(idx: number, entry: TabEntry): Offered | undefined {
  if (entry.paid && !Main.showGold) return undefined;
  const hall = hallOf(entry);
  const isOn = entry.isOn?.() ?? (hall > 0 || !(entry.kind || entry.hall));
  return isOn && isOpen(entry.gate) ? { idx, hall, entry } : undefined;
}

type Entries = [idx: number, entry: TabEntry][];
/** Tabs in order, by the features that have them. Red dots need them very often, so they are sorted only once. */
const known = new WeakMap<readonly Feature[], Map<string, Entries>>();

/** The tabs of each window, in order. "247.3b" comes after "247.3", and is shown only while that one is off. */
function entries(): Map<string, Entries> {
  const all = features();
  const byWindow = known.get(all) ?? inOrder(all);
  known.set(all, byWindow);
  return byWindow;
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

const since = ({ entry, hall }: Offered): number =>
  entry.leads && !entry.paid ? (ActivityData.instance.actList[hall]?.startTime ?? 0) : 0;

/** The free event that has begun last this week. If several have, a game comes before the tasks that belong to it. */
function newsOf(tabs: Offered[]): Offered | undefined {
  const latest = Math.max(...tabs.map(since));
  const news = tabs.filter((tab) => latest > 0 && since(tab) === latest);
  return news.find(({ entry }) => entry.title) ?? news[0];
}

/**
 * The tabs that a window has now, with this week's news first. Tabs in `order` come next, in that order, and then all
 * others by their numbers.
 */
export function offered(window: string, order: readonly number[] = []): Offered[] {
  const tabs = new Map<number, Offered>();
  for (const [idx, entry] of entries().get(window) ?? []) {
    const tab = tabs.has(idx) ? undefined : offer(idx, entry);
    if (tab) tabs.set(idx, tab);
  }
  const placeOf = ({ idx }: Offered) => (order.includes(idx) ? order.indexOf(idx) : order.length + idx);
  const all = [...tabs.values()].sort((a, b) => placeOf(a) - placeOf(b));
  const news = newsOf(all);
  return news ? [news, ...all.filter((tab) => tab !== news)] : all;
}

/** This week's news of a window, if the player hasn't looked at it today. */
export function newsToday(window: string): Offered | undefined {
  const news = newsOf(offered(window));
  return news && !visitedToday(news.hall) ? news : undefined;
}
/** Whether the player hasn't looked at this week's news of a window since they began. */
export function hasNews(window: string): boolean {
  const news = newsOf(offered(window));
  return !!news && !wasSince(visitOf(news.hall), since(news));
}

/** Whether this is the last day of a game. Sales need no such reminder. */
export function endsToday({ entry, hall }: Offered): boolean {
  const left = ActivityData.instance.getLastTime(hall);
  return !!entry.leads && !entry.paid && left > 0 && left <= DAY;
}

/**
 * The tab on which a window opens: one with something due, then this week's news once a day, then any other with a red
 * dot, and at last one that doesn't only sell.
 */
export function firstTab(window: string): Offered | undefined {
  const tabs = offered(window);
  return (
    tabs.find((tab) => noteOf(tab) && !tab.entry.leads) ??
    newsToday(window) ??
    tabs.find(noteOf) ??
    tabs.find((tab) => !tab.entry.paid && !isForMoney(tab))
  );
}

type DayMark = keyof RoleData & `isTrue${string}`;
/** Whether the player hasn't looked at the event with this mark today. */
const isNewToday = (mark = ''): boolean => RoleData.instance[mark as DayMark] === true;
/** The device remembers under this key when the player has last opened an event. */
const visitOf = (hall: number): string => `visit${hall}`;
/** Whether the player has opened the event today, before a restart of the game or after. */
export const visitedToday = (hall: number): boolean => wasToday(visitOf(hall));

export function lookedAt({ entry: { daily = '' }, hall }: Offered): void {
  markToday(visitOf(hall));
  if (isNewToday(daily)) RoleData.instance[daily as DayMark] = false as never;
}

/**
 * Name of an event, and the way to it, by the function that opens it. If several windows have the event, the player's
 * last window is preferred, so that the tabs stay the same. The way is empty while the event is off. Undefined for
 * functions without an event.
 */
export function placeOfEvent(gate: number): { name: string; way: string } | undefined {
  const isIts = (entry: TabEntry) => entry.gate === gate && !!(entry.kind || entry.hall || entry.leads);
  const windows = [...entries()].flatMap(([id, tabs]) => (tabs.some(([, entry]) => isIts(entry)) ? id : []));
  if (!windows.length) return undefined;
  const { shownIn } = ActivityData.instance;
  const places = windows.flatMap((id) => {
    const tab = offered(id).find(({ entry }) => isIts(entry));
    return tab ? [{ name: eventName(tab), way: `1,${id},${tab.idx}`, id }] : [];
  });
  return places.find(({ id }) => id === shownIn) ?? places[0] ?? { name: '', way: '' };
}

/** Whether goods cost gold. Such goods light no red dot, which would stay on until all were bought. */
export const isForGold = ({ price }: { price: string }): boolean => price.startsWith('[gold:');

/** Whether an event sells everything for money only. */
function isForMoney({ hall }: Offered): boolean {
  const goods = ShopDefinition.instance.getShopBuyType(hall);
  return goods.length > 0 && goods.every(({ rmb }) => rmb > 0);
}

/** Whether the player can pay for some goods of an event in its own money. Goods for gold or money don't count. */
function isWithinReach(hall: number): boolean {
  const goods = ShopData.instance.shopLists[hall] ?? ShopDefinition.instance.getShopBuyType(hall);
  return goods.some((one) => one.vip <= RoleData.instance.vip && !isForGold(one) && BagData.instance.covers(one.price));
}

/** Whether a tab has a red dot: something is due there, or the player could buy something and hasn't looked today. */
export const noteOf = ({ entry, hall }: Offered): boolean =>
  entry.note?.(hall) || (isNewToday(entry.daily) && isWithinReach(hall));

export const eventName = ({ entry, hall }: Offered): string =>
  entry.name?.() ?? ShopHallDefinition.instance.getVo(hall).name;

/** Everything that the player can claim for free in the present window, on all tabs. */
export const freeGifts = (): Claims =>
  offered(ActivityData.instance.shownIn).flatMap(({ idx, hall, entry }) =>
    (entry.free?.(hall) ?? []).map(([id, claim]): Claims[number] => [`${idx}.${id}`, claim]),
  );

/** The state of a window's icon on the main screen. It is there while the window has any tab. */
export function signOfWindow(window: string): Sign {
  const tabs = offered(window);
  return signOf(tabs.length > 0, tabs.some(noteOf));
}
