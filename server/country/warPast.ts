import { WEEK } from '../../src/engine/units';
import { seeded } from '../core/seeded';
import type { Zone } from '../core/world';
import { PIDS_OF_ZONE } from '../people/neighbours';
import { seasonsBetween } from './warCalendar';
import type { Match } from './warMatch';

// Invents the results of seasons before this server was started, so that the rankings are never empty.

/** How likely the older country wins a match. */
const OLDER_WINS = 0.6;
/** How many of a country's strongest people can be the best of a match. */
const BEST_OF_COUNTRY = 8;

export interface Books {
  /** How often each person was the best of a match, by pid. */
  mvps: Map<number, number>;
  matches: Map<number, { won: number; fought: number }>;
}

type Outcome = Pick<Match, 'atk' | 'def' | 'winner' | 'mvp'>;

export function enterMatch({ mvps, matches }: Books, { atk, def, winner, mvp }: Outcome): void {
  mvps.set(mvp, (mvps.get(mvp) ?? 0) + 1);
  for (const zone of [atk, def]) {
    const { won, fought } = matches.get(zone.id) ?? { won: 0, fought: 0 };
    matches.set(zone.id, { won: won + Number(zone === winner), fought: fought + 1 });
  }
}

/**
 * Results of all seasons since the first of these countries opened. In each season, every country has met every other
 * one.
 */
export function booksBefore(zones: readonly Zone[], first: number, season: number): Books {
  const books: Books = { mvps: new Map(), matches: new Map() };
  for (let past = 0; past < seasonsBetween(first, season); past++) {
    const chance = seeded(zones[0].id * 1000 + past);
    const there = zones.filter(({ opensAt }) => opensAt < first + (past + 1) * WEEK);
    for (const [k, atk] of there.entries()) {
      for (const def of there.slice(k + 1)) {
        const winner = chance() < OLDER_WINS ? atk : def;
        const mvp = winner.id * PIDS_OF_ZONE + 1 + Math.floor(BEST_OF_COUNTRY * chance() ** 2);
        enterMatch(books, { atk, def, winner, mvp });
      }
    }
  }
  return books;
}
