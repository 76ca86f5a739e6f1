import { DAY, MINUTE, SECOND } from '../../src/engine/units';
import { daysBetween } from './days';

// What the machine's clock was when the game was last written down. It may have been set since, or be in another time zone:
// then all that was written keeps its sense, and nothing is paid twice, or shut for as long as the clock was ahead.

/** A client's countdown may end a moment early: what it calls over is over. */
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

/** Midnights and other appointments are on the quarter hour. No other time ever is, but by chance. */
const QUARTER = 15 * MINUTE;
/** No appointment is made further ahead. */
const FURTHEST = 60 * DAY;
/** No other number of the game is as high as a time is, in milliseconds. */
const [FIRST, LAST] = [Date.UTC(2020, 0), Date.UTC(2100, 0)];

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
        if (value > FIRST && value < LAST) return translated(value);
        // Some are seconds, as the client takes them.
        const isSeconds = /(?:Sec|Time)$/.test(key) && value > FIRST / 1000 && value < LAST / 1000;
        return isSeconds ? Math.floor(translated(value * 1000) / 1000) : value;
      }),
    );
}
