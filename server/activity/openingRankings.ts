import { letters } from '../../content/tables/email';
import type { HDRankingVo } from '../../src/activity/openingRankings/tables';
import { Rankings } from '../../src/modes/rankings/rules';
import { id } from '../core/body';
import { midnight } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { arenaOrder } from '../modes/arena';
import { Neighbour, neighbours, neighboursOn, powerOf } from '../people/neighbours';
import { ranked } from '../people/profiles';
import { battleValues, lineUp, sharedGains } from '../player/heroes';
import { openPlaces } from '../player/lineUp';
import { wornBy } from '../player/pieces';
import { fightingOf, valuesOf } from '../player/strength';
import { sendLetter } from '../social/email';
import { prizeOf } from './standings';

// The rankings of a game server's first days. When the last day of a ranking is over, it pays the winners and doesn't
// change any more.

type Board = Row<typeof HDRankingVo>;
const boards = rows<Board>('hd_ranking');
const SHOWN_PLACES = 100;

/** For each opening ranking, the permanent ranking that gives its places. */
const counted: Record<number, number> = {
  101: Rankings.level,
  102: Rankings.campaign,
  103: Rankings.bestHero,
  104: Rankings.equipment,
  105: Rankings.tower,
  106: Rankings.arena,
  107: Rankings.power,
};

/** Power of a neighbour's best hero, compared with the average. The heroes of neighbours are nearly equal. */
const LEAD_FACTOR = 1.1;
/** Share of a neighbour's power that comes from equipment. */
const WORN_PART = 0.5;

function bestHero(player: Player): number {
  if (player instanceof Neighbour) {
    const fighting = Math.min(player.team.length, openPlaces(player).length);
    return Math.round((LEAD_FACTOR * player.power) / fighting);
  }
  const shared = sharedGains(player);
  return Math.max(0, ...lineUp(player).map((hero) => fightingOf(battleValues(player, hero, shared))));
}

function equipmentOf(player: Player): number {
  if (player instanceof Neighbour) return Math.round(WORN_PART * player.power);
  const gains = lineUp(player).map(
    (hero) => fightingOf(valuesOf(hero, wornBy(player, hero.id))) - fightingOf(valuesOf(hero)),
  );
  return gains.reduce((sum, gain) => sum + gain, 0);
}

interface Place {
  rank: number;
  pid: number;
  name: string;
  value: number;
}

function placesOf(zone: Zone, board: Board, people: readonly Player[]): Place[] {
  const count = counted[board.id];
  const all =
    count === Rankings.arena
      ? arenaOrder(zone).map((player) => ({ player, value: powerOf(player) }))
      : ranked(zone, count, people);
  return all.map(({ player: { pid, name }, value }, k) => ({ rank: k + 1, pid, name, value }));
}

const lastDay = ({ day = '' }: Board): number => Number(day.split(',')[1]);

const savedFinals = slice('openingRankings', (_zone: Zone) => new Map<number, Place[]>());

/** The final places of a ranking, for everybody who had joined by its end. The first call also pays the winners. */
function finalOf(zone: Zone, board: Board): Place[] {
  const known = savedFinals(zone).get(board.id);
  if (known) return known;
  const day = lastDay(board);
  const end = midnight(zone.opensAt, day);
  const players = [...zone.players.values()].filter(({ createdAt }) => createdAt < end);
  const places = placesOf(zone, board, [...players, ...neighboursOn(zone, day)]);
  savedFinals(zone).set(board.id, places);
  for (const player of players) {
    const { rank = 0 } = places.find(({ pid }) => pid === player.pid) ?? {};
    const prize = prizeOf(board.id, rank);
    if (prize) sendLetter(player, letters.ranking, prize, board.id, rank);
  }
  return places;
}

/** Ends the rankings whose last day is over. */
export function endRankings(zone: Zone): void {
  for (const board of boards.all) if (lastDay(board) < zone.day) finalOf(zone, board);
}

/**
 * Puts a player who begins on a later day into the rankings that are over, at the place that his power has among today's
 * neighbours. The prizes for it are spent already.
 */
export function joinEndedRankings(player: Player): void {
  const { zone, pid, name } = player;
  const own = ranked(zone, Rankings.power, [player, ...neighbours(zone)]).findIndex((one) => one.player === player);
  for (const places of savedFinals(zone).values()) {
    const next = places[own] ?? places.at(-1);
    if (!next) continue;
    places.splice(own, 0, { ...next, pid, name });
    for (const [k, place] of places.entries()) place.rank = k + 1;
  }
}

export const openingRankingsFeature = {
  requests: {
    /** The best places of a ranking, and the player's own. */
    WAR_HDRANKINGCHAXUN: request({ rankId: id }, (player, { rankId }) => {
      const { zone } = player;
      const board = boards.find(rankId);
      if (!board) throw new Refusal(Codes.missing);
      const isOver = lastDay(board) < zone.day;
      const places = isOver
        ? finalOf(zone, board)
        : placesOf(zone, board, [...zone.players.values(), ...neighbours(zone)]);
      return places.filter(({ rank, pid }) => rank <= SHOWN_PLACES || pid === player.pid);
    }),
  },
  boards: { [Rankings.bestHero]: bestHero, [Rankings.equipment]: equipmentOf },
  midnight: endRankings,
} satisfies Feature;
