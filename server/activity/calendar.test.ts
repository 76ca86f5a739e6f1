/*
 * Moves a simulated clock through a game server's days and checks which halls the calendar opens.
 * The server reads the time through a function, so changing the local variable is enough to reach
 * another day.
 */
import { expect, test } from 'vitest';
import { Halls } from '../../src/config/halls';
import { DAY } from '../../src/engine/units';
import { timeAt } from '../../test/days';
import { tables } from '../core/tables';
import { createServer } from '../server';
import { halls, openingOf, SECOND_MONTH } from './calendar';

test('each week of the first two months has a new event, each evening a game with fights, and a year has all events', () => {
  const seen = new Set<number>();
  for (const month of [2, 5, 8, 11]) {
    // Months count from 0, so these runs begin in March, June, September and December, one in each
    // season, because feasts and early contests depend on it.
    let now = new Date(2027, month, 1, 12).getTime();
    const { world } = createServer({ now: () => now });
    const zone = world.zones.find(({ day }) => day === 1)!;
    const known = new Set<number>();
    for (let day = 1; day <= 56; day++) {
      const open = halls.all.filter(({ id }) => openingOf(zone, id));
      const kinds = open.map(({ s_type }) => s_type).filter(Boolean);
      // No two open halls may share a kind; halls without one are left out.
      expect(kinds.length, `day ${day}`).toBe(new Set(kinds).size);
      const among = (some: number[]) => open.filter(({ id }) => some.includes(id!)).length;
      // From the second day on, an event with fights is always on. In the second month there may be two.
      const contests = among([Halls.climbing, Halls.yearBeast, Halls.beach]);
      expect(contests, `day ${day}`).toBeGreaterThanOrEqual(day > 1 ? 1 : 0);
      expect(contests, `day ${day}`).toBeLessThanOrEqual(day >= SECOND_MONTH ? 2 : 1);
      expect(among([Halls.newYearWheel, Halls.lanternWheel, Halls.flowerWheel, Halls.moonWheel])).toBeLessThan(2);
      // Days 1, 8, 15 and so on must each open a hall not yet seen in this run.
      if (day % 7 === 1)
        expect(
          open.some(({ id }) => !known.has(id!)),
          `day ${day}`,
        ).toBe(true);
      for (const { id } of open) known.add(id!);
      now += DAY;
    }
    for (const hall of known) seen.add(hall);
  }
  // Envelopes with money need a channel that pays it out.
  expect(halls.all.filter(({ id }) => !seen.has(id)).map(({ s_type }) => s_type)).toEqual([62, 63]);
});

test('an event lasts from midnight to midnight, even if the clocks change, and returns after eight weeks', () => {
  // European clocks go forward in the following night.
  let now = timeAt('2027-03-27 12:00');
  const { world } = createServer({ now: () => now });
  const zone = world.zones.find(({ day }) => day === 1)!;
  const first = openingOf(zone, Halls.doublePacks)!;
  expect(new Date(first.begin).getHours()).toBe(0);
  expect(new Date(first.end).getHours()).toBe(0);
  // The end is exclusive: at that very moment the hall is already closed.
  now = first.end;
  expect(openingOf(zone, Halls.doublePacks)).toBeUndefined();
  // The half day lands around noon, so an hour's shift of the clocks can't move the check to a
  // neighbouring day.
  now = first.begin + 56.5 * DAY;
  expect(openingOf(zone, Halls.doublePacks)!.begin).toBeGreaterThan(first.end);
  expect(tables.shop_hall.length).toBe(halls.all.length);
});
