import { expect, test } from 'vitest';
import { halls, openingOf } from '../../../server/activity/calendar';
import { createServer } from '../../../server/server';
import { play } from '../../../test/game';
import type { TabEntry } from '../../core/hooks';
import { DAY, WEEK } from '../../engine/units';
import { features } from '../../features';
import { ShopDefinition } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { ActivityData } from './ActivityData';
import { eventName, type Offered, offered } from './OfferedData';

const TIMED = '247';
/** Windows that only a feast opens. The hill comes last, because new players also find it beside their first feast. */
const FEASTS = ['255', '260', '261', '256'];
const windows = ['234', '232', TIMED, ...FEASTS, '276', '277', '278'];
const SEASONS = { winter: 11, spring: 2, summer: 5, autumn: 8 };
const CYCLE = 56;
/** Kind of the events in a game server's first week. Other events have their places later. */
const FIRST_WEEK = 2;

/** The game or the goods of a page, as text. If a day has the same text twice, one of the two is useless. */
const games = new Map<TabEntry, string>();
function gameOf({ entry, hall }: Offered): string {
  const known = games.get(entry);
  if (known) return known;
  const panel = entry.panel();
  // All rings of lights count as the same game, except those that players have paid for.
  if ('ring' in panel && !entry.paid) return 'wheel';
  const wares = ShopDefinition.instance.getShopBuyType(hall).map(({ reward, price, rmb }) => [reward, price, rmb]);
  const game = `${panel.constructor.name} ${panel instanceof EventPanel ? JSON.stringify(wares) : ''}`;
  if (!(panel instanceof EventPanel)) games.set(entry, game);
  return game;
}

/** The events of each day of a game server's first weeks, as its players see them. */
function* daysOf(month: number) {
  let now = new Date(2026, month, 28, 12).getTime();
  const { world } = createServer({ now: () => now });
  const zone = world.zones.find(({ day }) => day === 1)!;
  for (let day = 1; day <= CYCLE; day++, now += DAY) {
    const open = halls.all.filter(({ id, type }) => type !== FIRST_WEEK && openingOf(zone, id)).map(({ id }) => id);
    const since = (id: number) => openingOf(zone, id)!.begin;
    ActivityData.instance.actList = Object.fromEntries(
      open.map((id) => [id, { shopId: id, startTime: since(id), endTime: Date.now() + WEEK }]),
    );
    ActivityData.instance.delArr = halls.all.map(({ id }) => id).filter((id) => !open.includes(id));
    yield { day, open };
  }
}

test('no day of the year has a game or a sale twice, or hides one event behind another', async () => {
  await (await play({ account: 'veteran' })).away(2 * WEEK);
  // Some events have their own rules for the days on which they run.
  const entries = features.flatMap(({ tabs = {} }) =>
    Object.entries(tabs).flatMap(([place, tab]) => (windows.includes(place.split('.')[0]) && !tab.isOn ? tab : [])),
  );
  const hasTab = (id: number) =>
    entries.some(({ hall, kind }) => hall === id || (kind && kind === halls.find(id)?.s_type));
  const faults: string[] = [];
  for (const [season, month] of Object.entries(SEASONS)) {
    for (const { day, open } of daysOf(month)) {
      // Tabs without an event are there on every day, such as the golden eggs, which also have an event.
      const tabs = windows.flatMap((window) => offered(window)).filter(({ hall }) => hall);
      // Feasts of the city have a page in two windows.
      const pages = [...new Map(tabs.map((tab) => [`${tab.hall} ${eventName(tab)}`, tab])).values()];
      const played = pages.map(gameOf);
      const twins = pages.filter((_, k) => played.indexOf(played[k]) < k).map(eventName);
      const hidden = open.filter((id) => hasTab(id) && !tabs.some(({ hall }) => hall === id));
      if (twins.length + hidden.length) faults.push(`${season}, day ${day}: ${twins} twice, ${hidden} hidden`);
    }
  }
  expect(faults).toEqual([]);
});
