import { DAY, MINUTE, SECOND } from '../../src/engine/units';
import { daysBetween } from './days';

// What the machine's clock was when the game was last written down. It may have been set since, or be in another time zone:
// then all that was written keeps its sense, and nothing is paid twice, or shut for as long as the clock was ahead.

/** Milliseconds by which a client's countdown may end too early. What it counts down to counts as over by then. */
export const LEEWAY = SECOND;

export interface Clock {
  /** When the game began. */
  since: number;
  time: number;
  zone: string;
}

export const clockAt = (time: number, since = time): Clock => ({
  since,
  time,
  zone: Intl.DateTimeFormat().resolvedOptions().timeZone,
});

/** The time by the machine's clock. One that says less than when the game began has no battery: then time just goes on. */
export function timeAfter({ since, time }: Clock, machine: () => number): () => number {
  const lead = time - machine();
  return () => (machine() < since ? machine() + lead : machine());
}

/** Appointments such as midnight are on the quarter hour. Other times practically never are. */
const QUARTER = 15 * MINUTE;
/** How far ahead appointments are made at most. */
const FURTHEST = 60 * DAY;
/** Numbers between these two are times in milliseconds: nothing else in the game is as high. */
const FIRST_TIME = Date.UTC(2020, 0);
const LAST_TIME = Date.UTC(2100, 0);

/** Turns what was written down by one clock into what it is by another. */
export function translator(from: Clock, to: Clock): (text: string) => string {
  const ahead = Math.max(0, from.time - to.time);
  const daysAhead = Math.max(0, daysBetween(to.time, from.time));
  const appointments = new Map<number, number>();
  /** An appointment by the clock of this machine: the same hour of the same day. */
  const appointmentHere = (time: number): number => {
    let here = appointments.get(time);
    if (here === undefined) {
      here = Date.parse(new Date(time).toLocaleString('sv', { timeZone: from.zone }).replace(' ', 'T')) || time;
      if (here > to.time + FURTHEST) here = new Date(here).setDate(new Date(here).getDate() - daysAhead);
      appointments.set(time, here);
    }
    return here;
  };
  const translated = (time: number): number => {
    if (time % QUARTER === 0) return appointmentHere(time);
    return time > to.time ? time - ahead : time;
  };
  return (text) =>
    JSON.stringify(
      JSON.parse(text, (key, value) => {
        if (typeof value !== 'number') return value;
        if (value > FIRST_TIME && value < LAST_TIME) return translated(value);
        // Some are seconds, as the client takes them.
        const isSeconds = /(?:Sec|Time)$/.test(key) && value > FIRST_TIME / 1000 && value < LAST_TIME / 1000;
        return isSeconds ? Math.floor(translated(value * 1000) / 1000) : value;
      }),
    );
}
