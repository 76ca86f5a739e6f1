import { expect, test } from 'vitest';
import { tables } from '../core/tables';
import { createServer } from '../server';
import { halls, openingOf } from './calendar';

const DAY = 24 * 60 * 60 * 1000;

test('within four weeks every event has its turn, no kind has two at once, and the next four weeks are others', () => {
  let now = new Date(2027, 2, 1, 12).getTime();
  const { world } = createServer({ now: () => now });
  const zone = world.zones.find(({ day }) => day === 1)!;
  const seen = new Set<number>();
  const days: string[] = [];
  for (let day = 1; day <= 56; day++) {
    const open = halls.all.filter(({ id }) => openingOf(zone, id));
    const kinds = open.map(({ s_type }) => s_type).filter(Boolean);
    expect(kinds.length, `day ${day}`).toBe(new Set(kinds).size);
    if (day <= 28) for (const { id } of open) seen.add(id);
    days.push(open.map(({ id }) => id).join());
    now += DAY;
  }
  expect(days.slice(28).filter((halls, day) => halls === days[day])).toEqual([]);
  // Envelopes with money in them come only where somebody pays it out.
  expect(halls.all.filter(({ id }) => !seen.has(id)).map(({ s_type }) => s_type)).toEqual([62, 63]);
});

test('a turn lasts from midnight to midnight, also when the clocks are changed, and comes again after eight weeks', () => {
  let now = new Date(2027, 2, 27, 12).getTime();
  const { world } = createServer({ now: () => now });
  const zone = world.zones.find(({ day }) => day === 1)!;
  const first = openingOf(zone, 28)!;
  expect([new Date(first.begin).getHours(), new Date(first.end).getHours()]).toEqual([0, 0]);
  now = first.end;
  expect(openingOf(zone, 28)).toBeUndefined();
  now = first.begin + 56.5 * DAY;
  expect(openingOf(zone, 28)!.begin).toBeGreaterThan(first.end);
  expect(tables.shop_hall.length).toBe(halls.all.length);
});
