import { contestLetters } from '../../content/tables/email_contest';
import { PRELIMINARY } from '../../content/tables/hd_ranking_reward_contest';
import type { TaskBoxVo } from '../../src/activity/goals/tables';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import type { RowOf } from '../../src/config/loading/table';
import { prizeOf } from '../activity/standings';
import { startBattle } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { attemptsLeft, buyAttempts, useAttempts, usedAttempts } from '../core/attempts';
import { count, id } from '../core/body';
import { SATURDAY, SUNDAY, weekdayOf, weekOf } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { rows } from '../core/tables';
import type { Zone } from '../core/world';
import { type Neighbour, powerOf } from '../people/neighbours';
import { sendLetter } from '../social/mail';
import { bestPower, cardOf, matched, regionOf } from './rivals';

// From Sunday to Friday everybody fights whom the lot brings; on Saturday the first sixteen meet in the final.

const boxes = rows<RowOf<typeof TaskBoxVo>>('task_box', 'type', 'level');
/** Kind of the boxes that challenges open. */
const BOXES = 3;
/** Points for a fight that is won, and for one that is lost. */
const [WON, LOST] = [10, 4];
/** An opponent has this much of the player's power. */
const [EASIEST, HARDEST] = [0.85, 1.05];

/** Others in the ranking: how many there are, and how many points a fight the best and the last of them make. */
const OTHERS = 40;
const [FIRST_PACE, LAST_PACE] = [8.5, 5];
const FIGHTS = 10;
const [DAY, DAYS] = [24 * 60 * 60 * 1000, 6];

/** What those have who have been here for long. */
const MEDALS = '[ms_medal:-1:1200]';

interface Season {
  startsAt: number;
  others: Neighbour[];
  scores: Map<Player, number>;
}
export interface Placed {
  player: Player;
  rank: number;
  score: number;
}

const seasons = slice('contest.seasons', (_zone: Zone) => ({ season: undefined as Season | undefined }));
const state = slice('contest.state', () => ({ rival: undefined as Neighbour | undefined, boxes: [] as number[] }));
/** Days on which the preliminary was opened though it was over. */
const extra = slice('contest.extra', (_zone: Zone) => ({ day: 0 }));

export const isSaturday = (now: number): boolean => weekdayOf(now) === SATURDAY;

export function seasonOf(zone: Zone): Season {
  const state = seasons(zone);
  const startsAt = weekOf(zone.world.now(), SUNDAY);
  if (state.season?.startsAt !== startsAt) {
    const best = bestPower(zone);
    const powers = Array.from({ length: OTHERS }, (_, k) => best * (HARDEST - ((HARDEST - EASIEST) * k) / OTHERS));
    state.season = { startsAt, others: matched(zone.world, powers), scores: new Map() };
  }
  return state.season;
}

/** Everybody who has fought this week, the first first. */
export function standings(zone: Zone): Placed[] {
  const { startsAt, others, scores } = seasonOf(zone);
  const fights = 1 + Math.floor(FIGHTS * Math.min(DAYS, (zone.world.now() - startsAt) / DAY));
  const paceOf = (k: number) => FIRST_PACE - ((FIRST_PACE - LAST_PACE) * k) / OTHERS;
  return [
    ...[...scores].map(([player, score]) => ({ player, score })),
    ...others.map((player, k) => ({ player, score: Math.floor(paceOf(k) * fights) })),
  ]
    .sort((a, b) => b.score - a.score)
    .map((one, k) => ({ ...one, rank: k + 1 }));
}

const isOn = (zone: Zone): boolean => !isSaturday(zone.world.now()) || extra(zone).day === zone.world.today();

function requireOn(player: Player): void {
  requireOpen(player, Functions.contest);
  if (!isOn(player.zone)) throw new Refusal(Codes.missing);
}

export const contestFeature = {
  requests: {
    /** How the player stands */
    CROSS_INFO: request({}, (player) => {
      const own = standings(player.zone).find((one) => one.player === player);
      return {
        ...regionOf(player.world),
        score: own?.score ?? 0,
        rank: own?.rank ?? 0,
        challengeNum: attemptsLeft(player, Attempts.contest),
        useChallengeNum: usedAttempts(player, Attempts.contest),
        reward: state(player).boxes,
        isPrimary: Number(isOn(player.zone)),
      };
    }),

    /** Draws an opponent */
    CROSS_MATCH: request({}, (player) => {
      requireOn(player);
      if (attemptsLeft(player, Attempts.contest) < 1) throw new Refusal(Codes.noAttempts);
      const { world } = player;
      const power = powerOf(player) * (EASIEST + (HARDEST - EASIEST) * world.random());
      const [rival] = matched(world, [power], [state(player).rival]);
      state(player).rival = rival;
      return { ...cardOf(rival), roleId: rival.roleid };
    }),

    /** The fight with whoever was drawn */
    CROSS_FIGHT: request({}, (player) => {
      requireOn(player);
      const { rival } = state(player);
      if (!rival) throw new Refusal(Codes.missing);
      rival.dress();
      return startBattle(player, {
        foes: sideOf(rival),
        takes: () => useAttempts(player, Attempts.contest),
        settle(won) {
          const { scores } = seasonOf(player.zone);
          const score = won ? WON : LOST;
          scores.set(player, (scores.get(player) ?? 0) + score);
          return { score };
        },
      });
    }),

    /** Tells how many are left then */
    CROSS_SELECT_BUY: request({ num: count }, (player, { num }) => {
      buyAttempts(player, Attempts.contest, num);
      return attemptsLeft(player, Attempts.contest);
    }),

    /** Opens a box, and the client shows what is in it */
    CROSS_SELECT_DRAW: request({ rewardId: id }, (player, { rewardId }) => {
      const box = boxes.find(BOXES, rewardId);
      const own = state(player);
      if (!box || own.boxes.includes(rewardId) || usedAttempts(player, Attempts.contest) < box.value!) {
        throw new Refusal(Codes.missing);
      }
      grantQuietly(player, box.reward!);
      own.boxes.push(rewardId);
    }),

    CROSS_SELECT_RANK: request({}, ({ zone }) =>
      standings(zone).map(({ player, rank, score }) => ({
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
    if (player.openid) grantQuietly(player, MEDALS);
  },
  newDay(player) {
    state(player).boxes = [];
  },
  midnight(zone) {
    if (!isSaturday(zone.world.now()) || !zone.players.size) return;
    for (const { player, rank } of standings(zone)) {
      if (zone.players.has(player.openid)) {
        sendLetter(player, contestLetters.preliminary, prizeOf(PRELIMINARY, rank), rank);
      }
    }
  },
  console: {
    /** Opens the preliminary until midnight, also on a Saturday. */
    preliminary({ zone, world }) {
      extra(zone).day = world.today();
    },
  },
} satisfies Feature;
