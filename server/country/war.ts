import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { WarStages } from '../../src/country/war/rules';
import { SECOND } from '../../src/engine/units';
import { id, oneOf } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request } from '../core/feature';
import { pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { accountOf, neighbours, powerOf } from '../people/neighbours';
import { countryName } from './country';
import { fameOf } from './warFame';
import type { Match } from './warMatch';
import { renewLikes, sendWar } from './warNews';
import { type Round, resumeWar, type War, warFor, warOf, warrior } from './warState';

// Requests for the war of the countries: its map, signing up, and the matches that everybody can watch.

/** The time to sign up is over. */
const CLOSED = 100202 /* 本轮报名已经截止 */;

/** The id of a match, from season, round and match. Duels add their number to it. */
const matchId = (war: War, round: Round, k: number): number => war.season * 100 + round.number * 10 + k + 1;
const MOST_DUELS = 100;

function matchOf(war: War, teamId: number): Match | undefined {
  const round = war.rounds.find((round) => [0, 1].some((k) => matchId(war, round, k) === teamId));
  if (!round) throw new Refusal(Codes.missing);
  return round.isFought ? round.matches[(teamId % 10) - 1] : undefined;
}

function averagePower(zone: Zone): number {
  const people = [...neighbours(zone), ...zone.players.values()];
  return Math.round(people.reduce((sum, one) => sum + powerOf(one), 0) / people.length);
}

/** The matches of a round. Their winners are told only when the evening is over. */
function teamsOf(war: War, round: Round) {
  return round.pairs.map(([atk, def], k) => {
    const match = war.decided.includes(round) ? round.matches[k] : undefined;
    return {
      teamId: matchId(war, round, k),
      atkCountryId: atk.id,
      defCountryId: def.id,
      ...(match && { winCountryId: match.winner.id, mvpPid: match.mvp }),
    };
  });
}

function requireSignUp({ phase }: War): void {
  if (phase.stage !== WarStages.signUp) throw new Refusal(CLOSED);
}

const enter = (player: Player): void => {
  const war = warOf(player.zone);
  if (war) sendWar(player, war);
};

export const countryWarFeature = {
  requests: {
    /** The map. It is empty if there aren't four countries yet. Rounds that are still going on have no winners. */
    COUNTRY_WAR_INFO: request({}, (player) => {
      const war = warFor(player);
      if (!war) return {};
      return {
        season: war.season,
        round: war.phase.round,
        roundTime: war.roundTimes.map((time) => Math.round(time / SECOND)),
        curCountryId: player.zone.id,
        countryInfos: war.standings.map(({ zone, rank, score }) => ({
          id: zone.id,
          name: countryName(zone),
          avgFighting: averagePower(zone),
          rank,
          score,
        })),
        teams: Object.fromEntries(war.rounds.map((round) => [round.number, teamsOf(war, round)])),
      };
    }),

    COUNTRY_WAR_SIGN: warrior({}, (player, war) => {
      requireSignUp(war);
      if (war.round.entryOf(player)) throw new Refusal(Codes.missing);
      const { seqNum } = war.round.signUp(player);
      countDeed(player, 'country');
      return { seqNum };
    }),

    /** Draws another starting number. */
    COUNTRY_WAR_SEQ_CHANGE: warrior({}, (player, war) => {
      requireSignUp(war);
      const entry = war.round.entryOf(player);
      if (!entry) throw new Refusal(Codes.missing);
      pay(player, some({ gold: tuned(Tuning.otherWarNumber) }));
      entry.seqNum = war.round.freeNumber(player.zone);
      return { seqNum: entry.seqNum };
    }),

    /** The people who have signed up for a country. */
    COUNTRY_WAR_COUNTRY_INFO: warrior({ countryId: id }, (_, war, { countryId }) => {
      const zone = war.zones.find((zone) => zone.id === countryId);
      if (!zone) throw new Refusal(Codes.missing);
      const fame = fameOf(war);
      return war.round.entriesOf(zone).map(({ pid, seqNum }) => {
        const player = accountOf(war.world, pid)!;
        const place = fame.findIndex((one) => one.pid === pid);
        return {
          pid,
          seqNum,
          name: player.name,
          picture: player.pictureId,
          level: player.level,
          fighting: powerOf(player),
          vip: player.vip,
          hallOfFameRnk: place + 1,
          mvpNum: fame[place]?.mvp ?? 0,
        };
      });
    }),

    /** All duels of a match, also those that are still to come. The client shows them at their time. */
    COUNTRY_WAR_GAME_INFO: warrior({ teamId: id }, (_, war, { teamId }) => {
      const match = matchOf(war, teamId);
      if (!match) return { members: [], teamGroups: [] };
      return {
        members: match.champions.flat().map(({ side, ...champion }) => champion),
        teamGroups: match.duels.map(({ atk, def, won, runTime }, k) => {
          const [own, foe] = [atk, def].map(({ champion, dmg, killNum }) => ({ pid: champion.pid, dmg, killNum }));
          return { atk: own, def: foe, runTime, reportId: teamId * MOST_DUELS + k, winPid: (won ? own : foe).pid };
        }),
      };
    }),

    COUNTRY_WAR_REPORT: warrior({ reportId: id }, (_, war, { reportId }) => {
      const report = matchOf(war, Math.floor(reportId / MOST_DUELS))?.reportOf(reportId % MOST_DUELS);
      if (!report) throw new Refusal(Codes.missing);
      return report;
    }),
  },
  entered: enter,
  resumed: resumeWar,
  newDay(player) {
    renewLikes(player);
    enter(player);
  },
  console: {
    /** Goes on to the next time that a stage of the war begins. "war|3" is the fights. */
    war(player, stage) {
      warOf(player.zone)?.skipTo(oneOf(1, 2, 3, 4)(stage));
    },
  },
} satisfies Feature;
