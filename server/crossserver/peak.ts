import { TRACK } from '../../content/tables/shop_hall_peak';
import { log } from '../../content/tables/wf_log_peak';
import { Functions } from '../../src/config/functions';
import { Tuning } from '../../src/config/tuning';
import type { FristZhdChangeEvent, FristZhdChangeEvent1 } from '../../src/crossserver/peak/FristZhdEvents';
import { POOL } from '../../src/crossserver/peak/rules';
import { assign } from '../../src/engine/assign';
import { MINUTE } from '../../src/engine/units';
import { sendBoxes } from '../activity/unopened';
import { id, list } from '../core/body';
import { midnight } from '../core/days';
import { type Feature, request, slice, transient } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grantQuietly, pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tunedText } from '../core/tables';
import type { World } from '../core/world';
import { type Hero, heroOf } from '../player/heroes';
import { goods } from '../shop/sales';
import { againstComputer, betweenPlayers } from './peakCamp';
import { PeakMatch } from './peakMatch';
import {
  career,
  dueOf,
  endSeason,
  heightOf,
  matchBoxes,
  rivalFor,
  seasonAt,
  seasonStandings,
  strongest,
  takenOf,
} from './peakSeason';

// The peak battles: players of all game servers meet with ten heroes each, at certain hours. If nobody else is looking
// for a match, the computer plays. Its heroes are about as strong as the player's own.

/** Pushes: the result of a match, and when the battles open next. */
const RESULT: Push<FristZhdChangeEvent> = 7042;
const DOORS: Push<FristZhdChangeEvent1> = 7044;
/** How long before the opening players are told of it. */
const NOTICE_TIME = 10 * MINUTE;

/** The computer is found after a time between these two, in milliseconds. */
const SEARCH_TIMES = [2000, 6000] as const;
/** Most milliseconds that the search takes longer if another player could still come. */
const EXTRA_SEARCH_TIME = 6000;
/** Milliseconds after which a search for an opponent ends. */
const SEARCH_TIME = 20_000;

const POINTS = { won: 20, streak: 2, longest: 5, lost: 15 };
const SHOWN_PLACES = 100;
const MOST_ENTRIES = 50;

const state = transient(() => ({
  /** Stops the search that is under way. */
  search: undefined as (() => void) | undefined,
  match: undefined as PeakMatch | undefined,
}));
/** Players who look for an opponent. */
const searching = transient((_world: World) => new Set<Player>());
const saved = slice('peak', () => ({ log: [] as { id: number; name: string; time: number }[] }));
/** Whether a tester has opened the battles. */
const doors = transient((_world: World) => ({ areOpen: false }));

/** The opening hours of a day, in milliseconds from midnight. */
const hours = tunedText(Tuning.peakHours)
  .split(';')
  .map((span) =>
    span.split('-').map((time) => {
      const [hour, minute] = time.split(':').map(Number);
      return (hour * 60 + minute) * MINUTE;
    }),
  );

function areOpen(world: World): boolean {
  const time = world.now() - world.today();
  return doors(world).areOpen || hours.some(([from, to]) => from <= time && time < to);
}

/** Tells the player shortly before the battles open, as long as they are online. */
function awaitDoors(player: Player): void {
  const { world } = player;
  const starts = [0, 1].flatMap((days) => hours.map(([from]) => midnight(world.now(), days) + from));
  const start = starts.find((time) => time > world.now())!;
  player.after(start - NOTICE_TIME - world.now(), () => {
    if (isOpen(player, Functions.peak)) player.push(DOORS, [start, world.now()]);
  });
  player.after(start + 1 - world.now(), () => awaitDoors(player));
}

const isFighting = (player: Player): boolean => state(player).match?.isOver === false;
const teamOf = (player: Player): Hero[] => career(player).pool.map((id) => heroOf(player, id));

function stopSearch(player: Player): void {
  state(player).search?.();
  state(player).search = undefined;
  searching(player.world).delete(player);
}

/** The player who also looks for a match and has the closest score. Undefined if there is none. */
function searcherFor(player: Player): Player | undefined {
  const distance = (other: Player) => Math.abs(career(other).score - career(player).score);
  const others = [...searching(player.world)].filter(
    (one) => one !== player && one.link && career(one).pool.length >= POOL,
  );
  return others.sort((a, b) => distance(a) - distance(b))[0];
}

/** Looks for another player after each of these times. If none has come after the last one, the computer plays. */
function search(player: Player, [ms, ...later]: number[]): void {
  state(player).search = player.after(ms, () => {
    const rival = searcherFor(player);
    if (rival || !later.length) beginMatch(player, rival);
    else search(player, later);
  });
}

function beginMatch(player: Player, rival?: Player): void {
  stopSearch(player);
  // A hero was lost during the search, so the player can't take part.
  if (career(player).pool.length < POOL) return;
  if (rival) stopSearch(rival);
  const camps = rival
    ? betweenPlayers([player, rival].map((one) => [one, teamOf(one)]))
    : againstComputer(player, teamOf(player), rivalFor(player), heightOf(career(player).score));
  const match = new PeakMatch(camps, settle);
  for (const { who, computer } of camps) if (!computer) state(who).match = match;
}

function settle(player: Player, rival: Player, won: boolean): void {
  const record = career(player);
  const gain = won ? POINTS.won + POINTS.streak * Math.min(POINTS.longest, record.streak) : -POINTS.lost;
  record.score = Math.max(0, record.score + gain);
  record.best = Math.max(record.best, record.score);
  record.streak = won ? record.streak + 1 : 0;
  record.matches++;
  record.today++;
  const entry = { id: won ? log.won : log.lost, name: rival.name, time: player.world.now() };
  saved(player).log = [entry, ...saved(player).log].slice(0, MOST_ENTRIES);
  player.push(RESULT, { winNum: record.streak, code: record.score });
}

/** The player's last match. Refuses if there was none. */
function lastMatchOf(player: Player): PeakMatch {
  const { match } = state(player);
  if (!match) throw new Refusal(Codes.missing);
  return match;
}
/** The match that the player is in. Refuses if there is none. */
function matchOf(player: Player): PeakMatch {
  const match = lastMatchOf(player);
  if (match.isOver) throw new Refusal(Codes.missing);
  return match;
}

export const peakFeature = {
  requests: {
    /** The player's state. This request ends a search, and leads back to a match that goes on. */
    WAR_FRISTZHDCHAX: request({}, (player) => {
      requireOpen(player, Functions.peak);
      stopSearch(player);
      const { match } = state(player);
      if (match && !match.isOver) player.world.afterReply(() => match.sendTo(player));
      const { pool, boxes, score, today, streak } = career(player);
      const open = areOpen(player.world);
      return { heroIds: pool, boxIds: boxes, open, code: score, num: today, winNum: streak };
    }),
    /** The heroes that the player takes along. */
    WAR_FRISTZHDROLECHAX: request({}, (player) => career(player).pool),
    /** Sets the heroes that the player takes along, all of different kinds. */
    WAR_FRISTZHDROLEDENGJ: request({ heroIds: list(id) }, (player, { heroIds }) => {
      requireOpen(player, Functions.peak);
      const kinds = new Set(heroIds.map((hero) => heroOf(player, hero).heroId));
      if (!kinds.size || heroIds.length > POOL) throw new Refusal(Codes.malformed);
      if (kinds.size < heroIds.length) throw new Refusal(Codes.enlistedTwice);
      career(player).pool = heroIds;
      return heroIds;
    }),
    /** Looks for an opponent. The answer is the time at which the search would end. */
    WAR_FRISTZHDPIPEI: request({}, (player) => {
      requireOpen(player, Functions.peak);
      const { world } = player;
      const { pool } = career(player);
      if (pool.length < POOL) throw new Refusal(Codes.fewEnlisted);
      if (!areOpen(world)) throw new Refusal(Codes.peakClosed);
      if (isFighting(player)) throw new Refusal(Codes.fighting);
      stopSearch(player);
      const mayCome = [...world.accounts.values()].some(
        (account) => account !== player && account.link && !isFighting(account) && career(account).pool.length >= POOL,
      );
      searching(world).add(player);
      search(player, mayCome ? [SEARCH_TIMES[0], EXTRA_SEARCH_TIME] : [world.between(...SEARCH_TIMES)]);
      return world.now() + SEARCH_TIME;
    }),
    /** Ends the search. If an opponent was found already, the match goes on. */
    WAR_FRISTZHDEND: request({}, stopSearch),
    /** Bans or picks heroes. */
    WAR_FRISTZHDROLEXUANZ: request({ heroIds: list(id) }, (player, { heroIds }) =>
      matchOf(player).choose(player, heroIds),
    ),
    /** The places of the player's heroes. The fight may just have begun. */
    WAR_FRISTZHDROLECHAXPOS: request({}, (player) => lastMatchOf(player).placesOf(player)),
    /** Moves a hero to another place. */
    WAR_FRISTZHDROLEHUAN: request({ heroPid: id, pos: id }, (player, { heroPid, pos }) =>
      matchOf(player).move(player, heroPid, pos),
    ),
    /** The player has finished the line-up. */
    WAR_FRISTZHDSTART: request({}, (player) => matchOf(player).ready(player)),
    /** The records of the last match's fight. */
    WAR_FRISTZHDZHANBAO: request({}, (player) => {
      const reports = lastMatchOf(player).reportsFor(player);
      if (!reports) throw new Refusal(Codes.missing);
      return reports;
    }),
    /** Opens a chest for today's matches. */
    WAR_FRISTZHDLJRW: request({ rewardId: id }, (player, { rewardId }) => {
      const record = career(player);
      const box = matchBoxes.find(({ level }) => level === rewardId);
      if (!box || record.today < box.value || record.boxes.includes(rewardId)) throw new Refusal(Codes.missing);
      record.boxes.push(rewardId);
      grantQuietly(player, box.reward);
    }),
    /** The best people of all game servers, and the player. */
    WAR_FRISTZHDPAIH: request({}, (player) =>
      seasonStandings(player.world).flatMap(({ who, score }, k) =>
        k < SHOWN_PLACES || who === player
          ? {
              pid: who.pid,
              rank: k + 1,
              sid: who.zone.id,
              name: who.name,
              level: who.level,
              picture: who.pictureId,
              code: score,
            }
          : [],
      ),
    ),
    /** The season's track of rewards. */
    WAR_FRISTZHDJFCHAX: request({}, (player) => {
      const { best, hasPaid } = career(player);
      return { to: takenOf(player, 'free'), pre: takenOf(player, 'paid'), maxCode: best, ac: Number(hasPaid) };
    }),
    /** Pays for the second row of the track. */
    WAR_FRISTZHDJFJIHUO: request({}, (player) => {
      requireOpen(player, Functions.peak);
      const record = career(player);
      if (record.hasPaid) throw new Refusal(Codes.missing);
      pay(player, goods.all.find(({ shop_id }) => shop_id === TRACK)!.price);
      record.hasPaid = true;
    }),
    /** Claims a step of the track. The answer is the ids of its chests. */
    WAR_FRISTZHDJFRW: request({ id }, (player, { id: level }) => {
      const { free, paid } = dueOf(player, level);
      const due = [free, paid].flatMap((chest) => chest ?? []);
      if (!due.length) throw new Refusal(Codes.missing);
      for (const chest of due) career(player).taken.push(chest.id);
      grantQuietly(player, due.map(({ reward }) => reward).join(';'));
      return [free?.id ?? 0, paid?.id ?? 0];
    }),
    /** The player's last matches. */
    WAR_FRISTZHDRZCHAX: request({}, (player) => saved(player).log),
  },
  entered(player) {
    // The page that has searched is gone.
    stopSearch(player);
    awaitDoors(player);
  },
  newDay(player) {
    const record = career(player);
    sendBoxes(player, matchBoxes, record.today, record.boxes);
    assign(record, { today: 0, boxes: [] });
  },
  dress(player) {
    career(player).pool = strongest(player);
  },
  midnight: ({ world }) => endSeason(world),
  heroGone(player, { id }) {
    const record = career(player);
    record.pool = record.pool.filter((hero) => hero !== id);
  },
  // The event ends with the season, and the client counts down to it.
  halls: {
    [TRACK]: {
      begin: ({ world }) => ({ endTime: seasonAt(world.now()).end }),
      newDay({ world }, record) {
        record.endTime = seasonAt(world.now()).end;
      },
    },
  },
  shops: { [TRACK]: { sells: () => false } },
  console: {
    /** Opens the battles at any hour, or closes them again: "peak|". */
    peak({ world }) {
      doors(world).areOpen = !doors(world).areOpen;
    },
  },
} satisfies Feature;
