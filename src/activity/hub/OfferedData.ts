import { type Feature, features, isOpen } from '../../core/feature';
import type { Claims, TabEntry } from '../../core/hooks';
import { Main } from '../../core/startup/Main';
import { type Sign, signOf } from '../../core/ui/places';
import { DAY } from '../../engine/units';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { TimeHdData } from '../timed/TimeHdData';
import { ActivityData } from './ActivityData';

// Which events a window offers now. Each brings its tab in its own `feature.ts`, by the hook `tabs`; windows, the icons of
// the main screen and red dots all ask here.

export interface Offered {
  idx: number;
  /** The event that runs there; 0 where it is no event. */
  hall: number;
  entry: TabEntry;
}

/** The event that has the tab now, or 0. */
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
/** Red dots ask again and again, and what features bring stays: it is put in order once. */
const known = new WeakMap<readonly Feature[], Map<string, Entries>>();

/** Tabs of each window in order: "247.3b" comes behind "247.3", and has the place only while that is off. */
function entries(): Map<string, Entries> {
  const all = features();
  const byWindow = known.get(all) ?? inOrder(all);
  known.set(all, byWindow);
  return byWindow;
}

function inOrder(all: readonly Feature[]): Map<string, Entries> {
  const byWindow = new Map<string, Entries>();
  // Letters come behind their number by themselves; comparing by a language's rules takes a phone a tenth of a second.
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

/** The event that began last, of those that are new this week and cost nothing: a game before the tasks that go with it. */
function newsOf(tabs: Offered[]): Offered | undefined {
  const latest = Math.max(...tabs.map(since));
  const news = tabs.filter((tab) => latest > 0 && since(tab) === latest);
  return news.find(({ entry }) => entry.title) ?? news[0];
}

/**
 * The tabs that a window has now, the news of the week first. `order` names those that don't stand by their numbers: they come
 * before the others, so ordered.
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

/** The offer of a window, while the player hasn't looked at it today. */
export function newsToday(window: string): Offered | undefined {
  const news = newsOf(offered(window));
  return news && !ActivityData.instance.seen.has(news.hall) ? news : undefined;
}

/** Whether a game is on for the last day. Of what is only sold, nobody has to be reminded. */
export function endsToday({ entry, hall }: Offered): boolean {
  const left = ActivityData.instance.getLastTime(hall);
  return !!entry.leads && !entry.paid && left > 0 && left <= DAY;
}

/** The tab that a window opens on: what is due, then once a day its news, what else calls, or one that isn't only sold. */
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
/** Whether the player has not looked yet today. */
const isNewToday = (mark = ''): boolean => RoleData.instance[mark as DayMark] === true;
export function lookedAt({ entry: { daily = '' }, hall }: Offered): void {
  ActivityData.instance.seen.add(hall);
  if (isNewToday(daily)) RoleData.instance[daily as DayMark] = false as never;
}

/**
 * The place of an event, by the function that it is behind. If the window where the player was last has it, it is that
 * one, so that the tabs around it are the same as before. The way is empty while the event is off; other functions have
 * no place here.
 */
export function placeOfEvent(gate: number): { name: string; way: string } | undefined {
  const isIts = (entry: TabEntry) => entry.gate === gate && !!(entry.kind || entry.hall);
  const windows = [...entries()].flatMap(([id, tabs]) => (tabs.some(([, entry]) => isIts(entry)) ? id : []));
  if (!windows.length) return undefined;
  const { shownIn } = ActivityData.instance;
  const places = windows.flatMap((id) => {
    const tab = offered(id).find(({ entry }) => isIts(entry));
    return tab ? [{ name: eventName(tab), way: `1,${id},${tab.idx}`, id }] : [];
  });
  return places.find(({ id }) => id === shownIn) ?? places[0] ?? { name: '', way: '' };
}

/** What a sale for gold offers can wait: its red dot would burn until all is bought. */
export const isForGold = ({ price }: { price: string }): boolean => price.startsWith('[gold:');

/** Whether everything there is sold for money only. */
function isForMoney({ hall }: Offered): boolean {
  const goods = ShopDefinition.instance.getShopBuyType(hall);
  return goods.length > 0 && goods.every(({ rmb }) => rmb > 0);
}

/** Whether the player can pay for some goods of an event in its own money. Goods for gold or money don't count. */
function isWithinReach(hall: number): boolean {
  const goods = ShopData.instance.shopLists[hall] ?? ShopDefinition.instance.getShopBuyType(hall);
  return goods.some((one) => one.vip <= RoleData.instance.vip && !isForGold(one) && BagData.instance.covers(one.price));
}

/** The red dot of a tab: something waits there, or can be had and was not looked at today. */
export const noteOf = ({ entry, hall }: Offered): boolean =>
  entry.note?.(hall) || (isNewToday(entry.daily) && isWithinReach(hall));

export const eventName = ({ entry, hall }: Offered): string =>
  entry.name?.() ?? ShopHallDefinition.instance.getVo(hall).name;

/** All that waits for nothing in the window where the player is, whichever tab it lies on. */
export const freeGifts = (): Claims =>
  offered(ActivityData.instance.shownIn).flatMap(({ idx, hall, entry }) =>
    (entry.free?.(hall) ?? []).map(([id, claim]): Claims[number] => [`${idx}.${id}`, claim]),
  );

/** The window's icon on the main screen: there while it has something to show. */
export function signOfWindow(window: string): Sign {
  const tabs = offered(window);
  return signOf(tabs.length > 0, tabs.some(noteOf));
}
