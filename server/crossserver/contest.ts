import { contestLetters } from '../../content/tables/email_contest';
import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Attempts } from '../../src/config/attempts';
import { Boards } from '../../src/config/boards';
import { Chests } from '../../src/config/chests';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { FINAL_HOUR } from '../../src/crossserver/contest/rules';
import { DAY } from '../../src/engine/units';
import { prizeOf } from '../activity/standings';
import { sendBoxes } from '../activity/unopened';
import { startBattle } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { attemptsLeft, buyAttempts, useAttempts, usedAttempts, usedLastDay } from '../core/attempts';
import { count, id } from '../core/body';
import { daysBetween, SATURDAY, SUNDAY, weekdayOf, weekOf } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { World } from '../core/world';
import { type Neighbour, powerOf } from '../people/neighbours';
import { sendLetter } from '../social/email';
import { cardOf, matched, regionOf, strengths } from './rivals';

// The preliminary of the contest. From Sunday to Friday, players fight opponents whom chance draws. On Saturday, the
// first sixteen meet in the final.

const boxes = rows<Row<typeof TaskBoxVo>>('task_box', 'type', 'level');
const POINTS_WON = 10;
const POINTS_LOST = 4;
/** Least and most power of an opponent whom the computer plays, compared with the player. */
const [EASIEST, HARDEST] = [0.85, 1.05];
/** How much stronger or weaker another player may be as an opponent. */
const POWER_RANGE = 1.2;

/** How many neighbours are in the ranking. */
const OTHERS = 40;
/** Points that the best and the last of these neighbours get in each fight, on average. */
const [FIRST_PACE, LAST_PACE] = [8.5, 5];
/** How many fights each neighbour has a day. */
const FIGHTS_A_DAY = 10;
const PRELIMINARY_DAYS = 6;

const VETERANS_MEDALS = some({ ms_medal: 1200 });

interface Season {
  startsAt: number;
  others: Neighbour[];
  scores: Map<Player, number>;
}
interface Placed {
  player: Player;
  rank: number;
  score: number;
}

const savedSeason = slice('contest.seasons', (_world: World) => ({ season: undefined as Season | undefined }));
const saved = slice('contest.state', () => ({
  rival: undefined as Player | undefined,
  boxes: [] as number[],
  /** Whether the days before the account's first login were counted. */
  isCounted: false,
}));
/** The day on which a tester has opened the preliminary though it was over. */
const savedExtra = slice('contest.extra', (_world: World) => ({ day: 0 }));

export const isSaturday = (now: number): boolean => weekdayOf(now) === SATURDAY;

/** The present season, which all game servers share. */
export function seasonOf(world: World): Season {
  const state = savedSeason(world);
  const startsAt = weekOf(world.now(), SUNDAY);
  if (state.season?.startsAt !== startsAt) {
    const powers = strengths(world, Functions.contest, OTHERS, [HARDEST, EASIEST]);
    state.season = { startsAt, others: matched(world, powers), scores: new Map() };
  }
  return state.season;
}

/** Everybody who has fought this week, by their places. */
export function contestStandings(world: World): Placed[] {
  const { startsAt, others, scores } = seasonOf(world);
  const fights = 1 + Math.floor(FIGHTS_A_DAY * Math.min(PRELIMINARY_DAYS, (world.now() - startsAt) / DAY));
  const paceOf = (k: number) => FIRST_PACE - ((FIRST_PACE - LAST_PACE) * k) / OTHERS;
  return [
    ...[...scores].map(([player, score]) => ({ player, score })),
    ...others.map((player, k) => ({ player, score: Math.floor(paceOf(k) * fights) })),
  ]
    .sort((a, b) => b.score - a.score)
    .map((one, k) => ({ ...one, rank: k + 1 }));
}

/**
 * For accounts that start far into the game: points in each fight before the first login. They are in the final, or
 * nearly, unless it has begun without them.
 */
const FORMER_PACE = 7.6;
function countFormerDays(player: Player): void {
  const record = saved(player);
  if (record.isCounted) return;
  record.isCounted = true;
  const now = player.world.now();
  const { startsAt, scores } = seasonOf(player.world);
  const days = Math.min(PRELIMINARY_DAYS, daysBetween(Math.max(startsAt, player.createdAt), now));
  const isLate = isSaturday(now) && new Date(now).getHours() >= FINAL_HOUR;
  if (player.past && days > 0 && !isLate) scores.set(player, Math.round(FORMER_PACE * FIGHTS_A_DAY * days));
}

const isOn = (world: World): boolean => !isSaturday(world.now()) || savedExtra(world).day === world.today();

/** Draws an opponent, never the same twice in a row. Players come before neighbours. */
function drawFor(player: Player): Player {
  const { world } = player;
  const power = powerOf(player);
  const last = saved(player).rival;
  const people = [...world.accounts.values()].filter(
    (account) =>
      account !== player &&
      account !== last &&
      isOpen(account, Functions.contest) &&
      Math.abs(Math.log(powerOf(account) / power)) < Math.log(POWER_RANGE),
  );
  if (people.length) return world.pick(people);
  return matched(world, [power * (EASIEST + (HARDEST - EASIEST) * world.random())], [last])[0];
}

function requireOn(player: Player): void {
  requireOpen(player, Functions.contest);
  if (!isOn(player.world)) throw new Refusal(Codes.missing);
}

export const contestFeature = {
  requests: {
    /** The player's state. */
    CROSS_INFO: request({}, (player) => {
      countFormerDays(player);
      const standing = contestStandings(player.world).find((standing) => standing.player === player);
      return {
        ...regionOf(player.world),
        score: standing?.score ?? 0,
        rank: standing?.rank ?? 0,
        challengeNum: attemptsLeft(player, Attempts.contest),
        useChallengeNum: usedAttempts(player, Attempts.contest),
        reward: saved(player).boxes,
        isPrimary: Number(isOn(player.world)),
      };
    }),

    /** Draws an opponent. */
    CROSS_MATCH: request({}, (player) => {
      requireOn(player);
      if (attemptsLeft(player, Attempts.contest) < 1) throw new Refusal(Codes.noAttempts);
      const rival = drawFor(player);
      saved(player).rival = rival;
      return { ...cardOf(rival), roleId: rival.roleid };
    }),

    /** Fights the drawn opponent. */
    CROSS_FIGHT: request({}, (player) => {
      requireOn(player);
      const { rival } = saved(player);
      if (!rival) throw new Refusal(Codes.missing);
      rival.dress();
      return startBattle(player, {
        foes: sideOf(rival),
        takes: () => useAttempts(player, Attempts.contest),
        settle(won) {
          const { scores } = seasonOf(player.world);
          const score = won ? POINTS_WON : POINTS_LOST;
          scores.set(player, (scores.get(player) ?? 0) + score);
          return { score };
        },
      });
    }),

    /** Buys attempts. The answer is how many are left. */
    CROSS_SELECT_BUY: request({ num: count }, (player, { num }) => {
      requireOn(player);
      buyAttempts(player, Attempts.contest, num);
      return attemptsLeft(player, Attempts.contest);
    }),

    /** Opens a box. The client shows its contents. */
    CROSS_SELECT_DRAW: request({ rewardId: id }, (player, { rewardId }) => {
      const box = boxes.find(Chests.challenges, rewardId);
      const record = saved(player);
      if (!box || record.boxes.includes(rewardId) || usedAttempts(player, Attempts.contest) < box.value) {
        throw new Refusal(Codes.missing);
      }
      grantQuietly(player, box.reward);
      record.boxes.push(rewardId);
    }),

    CROSS_SELECT_RANK: request({}, ({ world }) =>
      contestStandings(world).map(({ player, rank, score }) => ({
        pid: player.pid,
        rank,
        playerName: player.name,
        sid: player.zone.id,
        pictureId: player.pictureId,
        score,
      })),
    ),
  },
  dress(player) {
    if (player.openid) grantQuietly(player, VETERANS_MEDALS);
  },
  newDay(player) {
    const record = saved(player);
    const ofFights = boxes.all.filter(({ type }) => type === Chests.challenges);
    sendBoxes(player, ofFights, usedLastDay(player, Attempts.contest), record.boxes);
    record.boxes = [];
  },
  midnight(zone) {
    if (!isSaturday(zone.world.now())) return;
    for (const { player, rank } of contestStandings(zone.world)) {
      if (zone.players.get(player.openid) === player) {
        sendLetter(player, contestLetters.preliminary, prizeOf(Boards.preliminary, rank), rank);
      }
    }
  },
  console: {
    /** Opens the preliminary until midnight, even on a Saturday. */
    preliminary({ world }) {
      savedExtra(world).day = world.today();
    },
  },
} satisfies Feature;
