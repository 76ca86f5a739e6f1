import { Tuning } from '../../src/config/tuning';
import { id } from '../core/body';
import type { Feature } from '../core/feature';
import { grantQuietly } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { seeded } from '../core/seeded';
import { tuned, tunedText } from '../core/tables';
import { accountOf } from '../people/neighbours';
import { likesLeft, useLike } from './warNews';
import { type War, warrior } from './warState';

// Rankings of the war. One is by the damage of this season, the other by how often somebody was the best of a match, in
// all seasons.

const SHOWN_PLACES = 50;
/** Likes that people have from the start for each match in which they were the best. */
const LIKES_PER_WIN = 14;

/** Everybody who was ever the best of a match. Those who were the best most often come first. */
export const fameOf = ({ books }: War): { pid: number; mvp: number }[] =>
  [...books.mvps].map(([pid, mvp]) => ({ pid, mvp })).sort((a, b) => b.mvp - a.mvp || a.pid - b.pid);

function hallOf(war: War) {
  return fameOf(war)
    .slice(0, tuned(Tuning.famePlaces))
    .map(({ pid, mvp }) => {
      const { name, pictureId, zone } = accountOf(war.world, pid)!;
      const like = Math.floor(LIKES_PER_WIN * (mvp + seeded(pid)())) + (war.record.likes.get(pid) ?? 0);
      return { pid, name, picture: pictureId, countryId: zone.id, like, mvp };
    });
}

/** The countries by their victories in all seasons. A country without any match has rank 0. */
const peakOf = ({ books, zones }: War) =>
  zones
    .map(({ id }) => ({ id, ...(books.matches.get(id) ?? { won: 0, fought: 0 }) }))
    .sort((a, b) => b.won - a.won || a.fought - b.fought)
    .map(({ id, won, fought }, k) => ({ id, rank: fought ? k + 1 : 0, winCnt: won, totalCnt: fought }));

export const countryWarFameFeature = {
  requests: {
    /** Players, by their damage in this season. */
    COUNTRY_WAR_RANK: warrior({}, (_, war) => war.feats.slice(0, SHOWN_PLACES)),

    COUNTRY_WAR_HALL: warrior({}, (player, war) => {
      const fame = fameOf(war);
      const place = fame.findIndex(({ pid }) => pid === player.pid);
      return { mvp: fame[place]?.mvp ?? 0, rank: place + 1, halls: hallOf(war) };
    }),

    /** Likes a player in the hall of fame. */
    COUNTRY_WAR_LIKE: warrior({ pid: id }, (player, war, { pid }) => {
      if (!hallOf(war).some((one) => one.pid === pid)) throw new Refusal(Codes.missing);
      if (likesLeft(player) < 1) throw new Refusal(Codes.noAttempts);
      useLike(player);
      war.record.likes.set(pid, (war.record.likes.get(pid) ?? 0) + 1);
      grantQuietly(player, tunedText(Tuning.fameLikePay));
    }),

    /** All countries by their victories, and the player's own country again at the end. */
    COUNTRY_WAR_PEAK: warrior({}, ({ zone }, war) => {
      const all = peakOf(war);
      return [...all, all.find(({ id }) => id === zone.id)!];
    }),
  },
} satisfies Feature;
