import { CONTEST_DAYS, contests, FIRST_CONTEST, feasts, lanes, later, laterContests } from '../../content/calendar';
import { assign } from '../../src/engine/assign';
import { DAY, WEEK_DAYS } from '../../src/engine/units';
import { ALWAYS, BY_DAYS } from '../../src/shop/rules';
import type { ShopHallVo } from '../../src/shop/tables';
import { midnight } from '../core/days';
import { transient } from '../core/feature';
import { rows } from '../core/tables';
import type { Zone } from '../core/world';

// Which events are on. That depends on the age of the game server in days.

export const halls = rows<Partial<ShopHallVo>>('shop_hall');

/** Events that never end are said to end in ten years, as clients ask for the time left. */
const ENDLESS_TIME = 3650 * DAY;

/** Days of the game server on which an event is on, the first and the last included. */
interface Turn {
  first: number;
  last: number;
}

/** The first day of a game server's fifth week. From then on events have better prizes. */
export const SECOND_MONTH = 29;

/** Halls that are joined by "+". */
const hallsOf = (names: string): number[] => names.split('+').filter(Boolean).map(Number);
const turnsOf = (lane: string): { halls: number[]; days: number }[] =>
  lane.split(' ').map((turn) => {
    const [names, days] = turn.split(':');
    return { halls: hallsOf(names), days: Number(days) };
  });
const calendar = lanes.map(turnsOf);

/** The halls of a turn that begins on that day. From the second month on, some halls are replaced by others. */
const hallsFrom = (day: number, names: number[]): number[] =>
  day < SECOND_MONTH ? names : names.map((hall) => later[hall] ?? hall);

const MONTHS_OF_SEASON = 3;
/** The season of a game server's day: 0 is winter, which begins in December. */
function seasonOf(zone: Zone, day: number): number {
  const month = new Date(midnight(zone.opensAt, day - 1)).getMonth() + 1;
  return Math.floor(month / MONTHS_OF_SEASON) % feasts.length;
}

/** Day on which the first feast ends. It is short, so that newcomers meet another one within their first week. */
const FIRST_FEAST_END = 4;
/** The feast that is on. Each feast belongs to the season in which it begins. */
function feastOn(zone: Zone, day: number): { halls: number[] } & Turn {
  const number = Math.max(0, Math.ceil((day - FIRST_FEAST_END) / WEEK_DAYS));
  const last = FIRST_FEAST_END + number * WEEK_DAYS;
  const first = number ? last - WEEK_DAYS + 1 : 1;
  const names = feasts[seasonOf(zone, first)][number % feasts[0].length];
  return { halls: hallsFrom(first, hallsOf(names)), first, last };
}

/** The events with fights that are on. A game server's first day has none. */
function contestOn(zone: Zone, day: number): { halls: number[] } & Turn {
  const { halls, first, last } = FIRST_CONTEST;
  if (day <= last) return { halls: day < first ? [] : hallsOf(halls), first, last };
  const number = Math.floor((day - last - 1) / CONTEST_DAYS);
  const begin = last + 1 + number * CONTEST_DAYS;
  const inTurn = begin < SECOND_MONTH ? contests[seasonOf(zone, begin)] : laterContests;
  return {
    halls: hallsFrom(begin, hallsOf(inTurn[number % inTurn.length])),
    first: begin,
    last: begin + CONTEST_DAYS - 1,
  };
}

function turnOf(zone: Zone, hall: number): Turn | undefined {
  const { day } = zone;
  for (const turn of [feastOn(zone, day), contestOn(zone, day)]) if (turn.halls.includes(hall)) return turn;
  for (const lane of calendar) {
    const length = lane.reduce((sum, { days }) => sum + days, 0);
    let first = Math.floor((day - 1) / length) * length + 1;
    for (const { halls, days } of lane) {
      if (day < first + days && hallsFrom(first, halls).includes(hall)) return { first, last: first + days - 1 };
      first += days;
      if (first > day) break;
    }
  }
  return undefined;
}

interface Opening {
  begin: number;
  end: number;
}

function openingOn(zone: Zone, hall: number): Opening | undefined {
  const row = halls.find(hall);
  if (!row) return undefined;
  const { type } = row;
  if (type === ALWAYS) return { begin: zone.opensAt, end: zone.opensAt + ENDLESS_TIME };
  const first = row.open_day || 1;
  const last = first + (row.run_day || 1) - 1;
  const turn = type === BY_DAYS ? zone.day >= first && zone.day <= last && { first, last } : turnOf(zone, hall);
  return turn ? { begin: midnight(zone.opensAt, turn.first - 1), end: midnight(zone.opensAt, turn.last) } : undefined;
}

/** The openings of one day. They are remembered, as every deed of every player asks for them. */
const today = transient((_zone: Zone) => ({ day: 0, openings: new Map<number, Opening | undefined>() }));

/** Begin and end of a hall's present turn, in milliseconds. Undefined while the hall is closed. */
export function openingOf(zone: Zone, hall: number): Opening | undefined {
  const record = today(zone);
  const day = zone.world.today();
  if (record.day !== day) assign(record, { day, openings: new Map() });
  if (!record.openings.has(hall)) record.openings.set(hall, openingOn(zone, hall));
  return record.openings.get(hall);
}
