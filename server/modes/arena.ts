import { letters } from '../../content/tables/email';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import { upTo } from '../../src/engine/count';
import type { ArenaUpChangeEvent } from '../../src/modes/arena/ArenaEvents';
import type { ArenaRewardVo } from '../../src/modes/arena/tables';
import { bestow } from '../activity/targets/titles';
import { startBattle, whenFree } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { attemptsLeft, useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { midnight } from '../core/days';
import { countDeed } from '../core/deeds';
import { lightDots } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import { writeLog } from '../core/logs';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { accountOf, Neighbour, neighbours, powerOf } from '../people/neighbours';
import { sendLetter } from '../social/email';

const bands = rows<Row<typeof ArenaRewardVo>>('wf_jjc_tt');

/** Push: a new best place. */
const BEST: Push<ArenaUpChangeEvent> = 2506;
/**
 * Lines of the log: a player has risen, the reader has won against an opponent, has lost the place, or has kept it. The
 * second row are lines of the ladder.
 */
const [ROSE, WON, LOST, HELD] = [1, 2, 3, 4];
export const [LADDER_LOST, LADDER_HELD] = [5, 6];
const CHAMPION_TITLE = 12;

/**
 * Power of the three opponents ahead, as factors of the player's own. The fourth opponent is the next one behind the
 * player.
 */
const POWERS_AHEAD = [1.2, 1.05, 0.9];
const OFFERED = POWERS_AHEAD.length + 1;
/**
 * Power of the fourth opponent of a player without a place, as a factor of the player's own. It is so low that any
 * line-up wins the first duel.
 */
const FIRST_RIVAL_FACTOR = 0.7;
/**
 * Other players are chosen instead of neighbours, if they are at most this far from the wanted place. In parts of the
 * player's own place.
 */
const REAL_PEOPLE_REACH = 0.07;
/** Gold for a new best place. It is more if the player has risen far. */
const GOLD_FOR_BEST = 250;
/** How many neighbours may overtake a player in one night. */
const PASSERS = 3;
/** How many times as strong as the player a neighbour must be to overtake. */
const STRONGER_BY = 1.1;

/** Pids in the order of their places. All neighbours have a place. Players get one with their first victory. */
const savedOrder = slice('arena.state', (_zone: Zone) => ({ order: [] as number[] }));

function orderOf(zone: Zone): number[] {
  const ranking = savedOrder(zone);
  if (!ranking.order.length) ranking.order = neighbours(zone).map(({ pid }) => pid);
  return ranking.order;
}

const saved = slice('arena.career', () => ({
  /** The best place so far; 0 for a player without one. */
  best: 0,
  /** The four shown opponents, then the four shown before. A tap may come just after the list has changed. */
  offered: [] as number[],
  /** The last place among the four shown opponents, as it was when the player saw them. */
  last: 0,
  hasNews: false,
}));

/** The player's place, from 1 on; 0 for a player without one. */
const placeOf = (player: Player): number => orderOf(player.zone).indexOf(player.pid) + 1;

/** Gives an account that starts far into the game a place: behind all who are as strong. */
function settle(player: Player): void {
  const order = orderOf(player.zone);
  const power = powerOf(player);
  const at = order.findIndex((pid) => powerOf(accountOf(player.world, pid)!) < power);
  order.splice(at < 0 ? order.length : at, 0, player.pid);
  saved(player).best = placeOf(player);
}

/** Everybody who has a place, from the first place on. */
export const arenaOrder = (zone: Zone): Player[] => orderOf(zone).flatMap((pid) => accountOf(zone.world, pid) ?? []);

const bandOf = (place: number) =>
  bands.all.find(({ grade_min, grade_max }) => grade_min <= place && place <= grade_max)!;

/**
 * Places of the four opponents to challenge. They differ each time, and players come before neighbours. Players who are
 * stronger than their place meet opponents far ahead, so that they needn't beat everybody in between. Others meet those
 * just ahead.
 */
function placesToMeet(player: Player): number[] {
  const { world, zone } = player;
  const order = orderOf(zone);
  const powers = arenaOrder(zone).map(powerOf);
  const power = powerOf(player);
  const ownPlace = placeOf(player) || order.length + 1;
  const met = new Set([ownPlace]);
  const isFree = (place: number) => place >= 1 && place <= order.length && !met.has(place);
  const meet = (wanted: number, reach: number) => {
    const near = upTo(order.length)
      .filter(isFree)
      .sort((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted));
    const person = near.find((place) => Math.abs(place - wanted) <= reach && world.accounts.has(order[place - 1]));
    met.add(person ?? near[0]);
  };
  for (const [k, share] of POWERS_AHEAD.entries()) {
    const least = power * share * (0.95 + 0.1 * world.random());
    const fair = powers.filter((other) => other >= least).length;
    meet(Math.min(fair, ownPlace - POWERS_AHEAD.length + k), ownPlace * REAL_PEOPLE_REACH);
  }
  if (placeOf(player)) {
    meet(ownPlace + 1, 1);
  } else {
    const last = Math.max(...[...met].slice(1));
    const weak = powers.findIndex((other, k) => k >= last && other <= power * FIRST_RIVAL_FACTOR);
    meet(weak < 0 ? order.length : weak + 1, 0);
  }
  return [...met].slice(1).sort((a, b) => a - b);
}

/** Tells a player about a duel of the arena or the ladder. */
export function addDuelNews(player: Player, kind: number, ...values: (string | number)[]): void {
  if (player instanceof Neighbour) return;
  writeLog(player, Functions.arena, kind, ...values);
  saved(player).hasNews = true;
  lightDots(player, RedDots.arenaNews);
}

/** Gives the winner the place of the beaten opponent, if that place is better. */
function rise(player: Player, rival: Player): void {
  const order = orderOf(player.zone);
  const [from, to] = [player, rival].map(({ pid }) => order.indexOf(pid));
  if (from >= 0 && from < to) return;
  order[to] = player.pid;
  if (from < 0) order.push(rival.pid);
  else order[from] = rival.pid;
  writeLog(player.zone, Functions.arena, ROSE, player.name, rival.name, to + 1);
  writeLog(player, Functions.arena, WON, rival.name, to + 1);
  addDuelNews(rival, LOST, player.name, placeOf(rival));
  praise(player, to + 1);
}

function praise(player: Player, place: number): void {
  const results = saved(player);
  if (results.best && results.best <= place) return;
  const last = results.best || orderOf(player.zone).length;
  results.best = place;
  const gold = Math.round(GOLD_FOR_BEST * Math.log(last / place));
  if (gold <= 0) return;
  grantQuietly(player, some({ gold }));
  whenFree(player, () => player.push(BEST, { curRank: last, hrank: place, gold }));
}

/** Pays all players for their places. Then neighbours who have become much stronger overtake players. */
function endDay(zone: Zone): void {
  if (!zone.open) return;
  const order = orderOf(zone);
  const players = order.flatMap((pid) => zone.world.accounts.get(pid) ?? []);
  for (const player of players) {
    const place = order.indexOf(player.pid) + 1;
    sendLetter(player, letters.arena, bandOf(place).reward, place);
    if (place === 1) bestow(player, CHAMPION_TITLE, midnight(zone.world.now(), 1));
  }
  for (const player of players) {
    for (let k = 0; k < PASSERS; k++) {
      const at = order.indexOf(player.pid);
      const next = at + 1 < order.length ? accountOf(zone.world, order[at + 1]) : undefined;
      if (!(next instanceof Neighbour) || next.power < powerOf(player) * STRONGER_BY) break;
      order.splice(at, 2, next.pid, player.pid);
      addDuelNews(player, LOST, next.name, at + 2);
    }
  }
}

export const arenaFeature = {
  requests: {
    /** The player's own place, and four opponents. */
    ARENA_INFO: request({}, (player) => {
      requireOpen(player, Functions.arena);
      const { zone, world } = player;
      const order = orderOf(zone);
      const results = saved(player);
      const gladiators = placesToMeet(player).map((rank) => {
        const rival = accountOf(world, order[rank - 1])!;
        return { rank, pid: rival.pid, name: rival.name, fighting: powerOf(rival), roleid: rival.pictureId };
      });
      results.offered = [...gladiators.map(({ pid }) => pid), ...results.offered.slice(0, OFFERED)];
      results.last = gladiators.at(-1)?.rank ?? 0;
      results.hasNews = false;
      return { firstName: accountOf(world, order[0])!.name, curRank: placeOf(player), gladiators };
    }),

    /** Fights one of the shown opponents, even if that one has another place by now. */
    ARENA_CHALLEGE: request({ pid: id }, (player, { pid }) => {
      requireOpen(player, Functions.arena);
      const rival = saved(player).offered.includes(pid) ? accountOf(player.world, pid) : undefined;
      if (!rival) throw new Refusal(Codes.missing);
      return startBattle(player, {
        foes: sideOf(rival),
        takes: () => useAttempts(player, Attempts.arena),
        settle(won) {
          countDeed(player, 'arena');
          if (!won) {
            addDuelNews(rival, HELD, player.name);
            return;
          }
          const { challenge_reward } = bandOf(placeOf(rival));
          rise(player, rival);
          return { rewards: grantQuietly(player, challenge_reward) };
        },
      });
    }),

    /** Uses all attempts at once against the last of the four opponents, if the player is ahead of that one. */
    ARENA_SWEEP: request({ rank: id }, (player, { rank }) => {
      requireOpen(player, Functions.arena);
      const { offered, last } = saved(player);
      const four = offered.slice(0, OFFERED);
      const order = orderOf(player.zone);
      if (rank !== last) throw new Refusal(Codes.missing);
      // The player or the opponent has changed places since the list was shown.
      const isStill = rank === Math.max(...four.map((pid) => order.indexOf(pid) + 1)) && rank >= placeOf(player);
      if (!isStill) throw new Refusal(Codes.changed);
      const left = attemptsLeft(player, Attempts.arena);
      if (left <= 0) throw new Refusal(Codes.noAttempts);
      useAttempts(player, Attempts.arena, left);
      grantQuietly(player, bandOf(rank).challenge_reward, left);
      countDeed(player, 'arena', left);
    }),
  },
  entered(player) {
    if (player.past && !placeOf(player)) settle(player);
    if (saved(player).hasNews) lightDots(player, RedDots.arenaNews);
  },
  midnight: endDay,
  profile: (player) => ({ ladderRanking: placeOf(player) }),
} satisfies Feature;
