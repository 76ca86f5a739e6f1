import { WEEK } from '../../src/engine/units';
import { seeded } from '../core/seeded';
import type { Zone } from '../core/world';
import { seasonsBetween } from './warCalendar';
import type { Match } from './warMatch';

// The books of seasons before this server began to remember, so that they are never empty.

/** How often the older country wins. */
const OLDER_WINS = 0.6;
/** The best of a match was one of so many of its country's strongest. */
const BEST_OF_COUNTRY = 8;
const PIDS_OF_ZONE = 1000;

export interface Books {
  /** How often each player was the best of a match. */
  mvps: Map<number, number>;
  /** Matches by country. */
  matches: Map<number, { won: number; fought: number }>;
}

type Outcome = Pick<Match, 'atk' | 'def' | 'winner' | 'mvp'>;

export function enter({ mvps, matches }: Books, { atk, def, winner, mvp }: Outcome): void {
  mvps.set(mvp, (mvps.get(mvp) ?? 0) + 1);
  for (const zone of [atk, def]) {
    const { won, fought } = matches.get(zone.id) ?? { won: 0, fought: 0 };
    matches.set(zone.id, { won: won + Number(zone === winner), fought: fought + 1 });
  }
}

/** The results of all seasons since the first of the countries opened: in each, every country met every other one. */
export function booksBefore(zones: readonly Zone[], first: number, season: number): Books {
  const books: Books = { mvps: new Map(), matches: new Map() };
  for (let past = 0; past < seasonsBetween(first, season); past++) {
    const chance = seeded(zones[0].id * 1000 + past);
    const there = zones.filter(({ opensAt }) => opensAt < first + (past + 1) * WEEK);
    for (const [k, atk] of there.entries()) {
      for (const def of there.slice(k + 1)) {
        const winner = chance() < OLDER_WINS ? atk : def;
        const mvp = winner.id * PIDS_OF_ZONE + 1 + Math.floor(BEST_OF_COUNTRY * chance() ** 2);
        enter(books, { atk, def, winner, mvp });
      }
    }
  }
  return books;
}
