import { DAY, MINUTE, SECOND } from '../../src/engine/units';
import { daysBetween } from './days';

// The saved game holds the time of its save by the machine's clock. If the clock or its time zone was changed since
// then, all saved times are converted. Otherwise players could be paid twice, and things could stay shut for as long as
// the clock was ahead.

/** Milliseconds by which a client's countdown may end too early. The server then already takes the end as reached. */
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

/**
 * The time by the machine's clock. A machine without a battery can start before the day on which the game began. Then
 * time goes on from the last save.
 */
export function timeAfter({ since, time }: Clock, machine: () => number): () => number {
  const lead = time - machine();
  return () => (machine() < since ? machine() + lead : machine());
}

/**
 * A saved time on a full quarter of an hour is an appointment, such as midnight. Other times practically never fall on
 * one.
 */
const QUARTER = 15 * MINUTE;
/** Appointments lie at most this far ahead. */
const FURTHEST = 60 * DAY;
/** Numbers between `FIRST_TIME` and `LAST_TIME` are times in milliseconds, as nothing else in the game is that high. */
const FIRST_TIME = Date.UTC(2020, 0);
const LAST_TIME = Date.UTC(2100, 0);

/** Converts the times in a saved text from one clock to another. */
export function translator(from: Clock, to: Clock): (text: string) => string {
  const ahead = Math.max(0, from.time - to.time);
  const daysAhead = Math.max(0, daysBetween(to.time, from.time));
  const appointments = new Map<number, number>();
  /** An appointment by this machine's clock: the same hour of the same day. */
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
        // The client takes some times in seconds.
        const isSeconds = /(?:Sec|Time)$/.test(key) && value > FIRST_TIME / SECOND && value < LAST_TIME / SECOND;
        return isSeconds ? Math.floor(translated(value * SECOND) / SECOND) : value;
      }),
    );
}
