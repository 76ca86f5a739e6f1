/*
 * Runs a duel ladder shared by all servers of a region. A request for the ladder offers opponents
 * of similar power, a challenge fights one of them, and the settled fight turns its result into
 * points, stars and gradings. The saved record links these steps: it holds the player's standing,
 * the streak, the season's duel count and the state of each offered opponent. On Mondays the
 * midnight hook uses that count to decide who gets a reward letter.
 */
import { letters } from '../../content/tables/email';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { KING, LONGEST_STREAK, Opponents } from '../../src/modes/arena/rules';
import type { ArenaKingVo, ArenaStepVo } from '../../src/modes/arena/tables';
import { startBattle } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { MONDAY, weekdayOf } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, openingStage, requireOpen } from '../core/gates';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { accountOf, near, neighbours, powerOf } from '../people/neighbours';
import { sendLetter } from '../social/email';
import { addDuelNews, LADDER_HELD, LADDER_LOST } from './arena';

/**
 * Looked up by grading with a non-null assertion, so each grading up to KING needs a row here.
 */
const gradings = rows<Row<typeof ArenaStepVo>>('wf_jjc_dw');
/**
 * The first row whose last place is not below the player's wins, so rows must run from the highest
 * places down. With rows ending in 3 and 10, place 7 gets the second.
 */
const kings = rows<Row<typeof ArenaKingVo>>('wf_jjc_dw_king');

const OPPONENT_COUNT = 3;
/** How much stronger or weaker another player may be as an opponent, as a factor. */
const POWER_RANGE = 1.25;

/** Campaign stages for each grading of a neighbour. */
const STAGES_PER_GRADING = 50;
/**
 * Estimates a standing from campaign progress. With 120 stages past the opening one, and KING
 * above 3, the grading is 1 + 2 = 3; the 20 stages left over are 0.4 of a grading, so 5 slots give
 * 2 stars. At KING the surplus is not capped, so stars go on growing.
 */
function reachedBy(stage: number): { grading: number; star: number } {
  const climbed = Math.max(0, stage - openingStage(Functions.ladder));
  const grading = Math.min(KING, 1 + Math.floor(climbed / STAGES_PER_GRADING));
  const beyond = climbed - (grading - 1) * STAGES_PER_GRADING;
  const slots = grading === KING ? STAGES_PER_GRADING : gradings.find(grading)!.star;
  return { grading, star: Math.floor((beyond / STAGES_PER_GRADING) * slots) };
}

const saved = slice('ladder', ({ past }: Player) => ({
  ...reachedBy(past),
  /** Points towards the next star. */
  score: 0,
  streak: 0,
  /** Duels of this season. */
  fought: 0,
  offered: new Map<number, (typeof Opponents)[keyof typeof Opponents]>(),
}));

/** The first and the last game server of a player's ladder. All servers of a region share one. */
export const rangeOf = ({ around }: Zone): string => `${around[0].id};${around.at(-1)!.id}`;

interface Climber {
  player: Player;
  gradingId: number;
  star: number;
}

/** Everybody on a ladder, the highest first. */
export function ladderOrder(zone: Zone): Climber[] {
  return zone.around
    .flatMap((one) => [...one.players.values(), ...neighbours(one)])
    .filter((player) => isOpen(player, Functions.ladder))
    .map((player) => ({ player, ...saved(player) }))
    .sort(
      (a, b) => b.grading - a.grading || b.star - a.star || b.score - a.score || powerOf(b.player) - powerOf(a.player),
    )
    .map(({ player, grading, star }) => ({ player, gradingId: grading, star }));
}

/** Chooses three opponents of about the player's power. Players come before neighbours. */
function findOpponents(player: Player): void {
  const power = powerOf(player);
  // The logarithm makes the distance symmetrical: at power 1000 the limit of 1.25 admits about 800
  // to 1250.
  const distance = (other: Player) => Math.abs(Math.log(powerOf(other) / power));
  const { around } = player.zone;
  const people = around
    .flatMap(({ players }) => [...players.values()])
    .filter((one) => one !== player && isOpen(one, Functions.ladder) && distance(one) < Math.log(POWER_RANGE));
  // Surplus people drop out by chance, so a crowded region does not always offer whoever is listed
  // first.
  while (people.length > OPPONENT_COUNT) people.splice(player.world.between(0, people.length - 1), 1);
  const others = around.flatMap((zone) => near(zone, power, OPPONENT_COUNT)).sort((a, b) => distance(a) - distance(b));
  // Neighbours fill only the places that people leave: one suitable person means two neighbours,
  // the nearest in power.
  const found = [...people, ...others].slice(0, OPPONENT_COUNT);
  saved(player).offered = new Map(found.map(({ pid }) => [pid, Opponents.open]));
}

const opponentsOf = (player: Player) =>
  [...saved(player).offered].flatMap(([pid, status]) => {
    // An opponent whose account is not found is left out, so the list can be shorter than the
    // offers.
    const rival = accountOf(player.world, pid);
    if (!rival) return [];
    const { grading: gradingId, star } = saved(rival);
    return [{ pid, name: rival.name, fighting: powerOf(rival), roleid: rival.pictureId, gradingId, star, status }];
  });

/** Adds points. Points make stars, and enough stars make the next grading. Players never lose a grading. */
function gain(player: Player, points: number): void {
  const record = saved(player);
  record.score += points;
  // One gain can bring several stars, and the row is read again because a new grading may need
  // other points. If a star takes 100, a score of 210 gives two stars and leaves 10.
  for (let row = gradings.find(record.grading)!; record.score >= row.point_max; row = gradings.find(record.grading)!) {
    record.score -= row.point_max;
    record.star++;
    // The star beyond a grading's last becomes the first of the next grading. At KING stars pile
    // up without limit.
    if (record.grading < KING && record.star > row.star) assign(record, { grading: record.grading + 1, star: 1 });
  }
}

/** The reward for one of the highest places. The name of its row ends with the last place that gets it. */
const kingOf = (place: number) => kings.all.find(({ name }) => place <= Number(/(\d+)\D*$/.exec(name)![1]));

/** Pays everybody who has fought in the week that is over. */
function endSeason(zone: Zone): void {
  if (weekdayOf(zone.world.now()) !== MONDAY) return;
  const climbers = [...zone.players.values()].filter((player) => saved(player).fought > 0);
  if (!climbers.length) return;
  // Places count across the region, though only this server's players are paid here.
  const order = ladderOrder(zone);
  for (const player of climbers) {
    const record = saved(player);
    const place = order.findIndex((one) => one.player === player) + 1;
    // A player missing from the order has place 0, which would otherwise match the first row.
    const crown = record.grading === KING && place > 0 ? kingOf(place)?.reward : undefined;
    const goods = [gradings.find(record.grading)!.reward, crown].filter(Boolean).join(';');
    sendLetter(player, letters.ladder, goods, record.grading);
    // Clearing the count keeps a second run from paying again. Grading, stars and score carry
    // over.
    record.fought = 0;
  }
}

export const ladderFeature = {
  requests: {
    ARENA_STEP_INFO: request({}, (player) => {
      requireOpen(player, Functions.ladder);
      const { grading: gradingId, star, score: starScore, streak: winStreakCnt, offered } = saved(player);
      // Offers stay until none is open, so asking again cannot swap opponents for free.
      if (![...offered.values()].includes(Opponents.open)) findOpponents(player);
      const ranks = ladderOrder(player.zone)
        .slice(0, 3)
        .map(({ player: { pid, name }, ...one }, k) => ({ rank: k + 1, pid, name, ...one }))
        .map((one) => ({ ...one, fighting: powerOf(accountOf(player.world, one.pid)!) }));
      const zone = { zone: player.zone.region + 1, zoneRange: rangeOf(player.zone) };
      return { ...zone, gradingId, star, starScore, winStreakCnt, ranks, challenges: opponentsOf(player) };
    }),

    ARENA_STEP_CHALLEGE: request({ pid: id }, (player, { pid }) => {
      requireOpen(player, Functions.ladder);
      const rival = saved(player).offered.get(pid) === Opponents.open ? accountOf(player.world, pid) : undefined;
      if (!rival) throw new Refusal(Codes.missing);
      return startBattle(player, {
        foes: sideOf(rival),
        takes: () => useAttempts(player, Attempts.ladder),
        settle(won) {
          const record = saved(player);
          addDuelNews(rival, won ? LADDER_LOST : LADDER_HELD, player.name);
          // Read before the points are added, so the reward belongs to the grading held before any
          // rise.
          const { challenge_reward } = gradings.find(record.grading)!;
          // The streak does not yet include this win, so a first win earns no bonus and a third in
          // a row earns two, if the cap allows.
          const points = won
            ? tuned(Tuning.ladderWin) + tuned(Tuning.ladderStreak) * Math.min(record.streak, LONGEST_STREAK)
            : 0;
          // The offers may have been replaced during the fight, and a replaced opponent must not
          // come back.
          if (record.offered.has(pid)) record.offered.set(pid, won ? Opponents.beaten : Opponents.won);
          record.fought++;
          record.streak = won ? record.streak + 1 : 0;
          // A loss leaves 0 points, so the amount for losing is used instead.
          gain(player, points || tuned(Tuning.ladderLoss));
          return won && { rewards: grantQuietly(player, challenge_reward) };
        },
      });
    }),

    /** Chooses other opponents, for gold. */
    ARENA_STEP_REFRESH: request({}, (player) => {
      requireOpen(player, Functions.ladder);
      pay(player, some({ gold: tuned(Tuning.otherLadderRivals) }));
      findOpponents(player);
      return opponentsOf(player);
    }),
  },
  midnight: endSeason,
  profile: (player) => ({ gradingid: saved(player).grading }),
} satisfies Feature;
