import { contestLetters } from '../../content/tables/email_contest';
import { Boards } from '../../src/config/boards';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import type { CrossStateChangeEvent } from '../../src/crossserver/contest/ContestEvents';
import { ContestStages, FINAL_HOUR } from '../../src/crossserver/contest/rules';
import { SECOND } from '../../src/engine/units';
import { prizeOf } from '../activity/standings';
import { count, id } from '../core/body';
import { LEEWAY } from '../core/clock';
import { SATURDAY, weekOf } from '../core/days';
import { type Feature, request, slice, transient } from '../core/feature';
import { requireOpen } from '../core/gates';
import { pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned } from '../core/tables';
import type { World } from '../core/world';
import { sendLetter } from '../social/email';
import { Bracket, type Duel, type Held, ROUNDS } from './bracket';
import { contestStandings, isSaturday, seasonOf } from './contest';
import { cardOf, regionOf, sendToAll } from './rivals';

// The final of the contest. On Saturday evening, the first sixteen of the week fight for the title. Everybody can bet
// and watch.

/** Push: whether the final is on. */
const LIVE: Push<CrossStateChangeEvent> = 4910;
/** Medals for each ticket on a winner. That is as much as a ticket costs. */
const MEDALS_RIGHT = 10;
/** Medals for each ticket on a loser. */
const MEDALS_WRONG = 2;
/** Places by the number of fights that a player has won. */
const places = [9, 5, 3, 2, 1];

const closed = 100233 /* 这一场不能再竞猜… */;

const saved = slice('finals', (_world: World) => ({ bracket: undefined as Held | undefined }));
const present = transient((_world: World) => ({ bracket: undefined as Bracket | undefined }));

/**
 * The last final, or that of today. All game servers share it, and it takes place even if no player watches. Until it
 * begins, its players are the first of the ranking, which a fight from before midnight or a new account can change.
 */
function bracketOf(world: World): Bracket {
  const last = saved(world).bracket;
  const now = world.now();
  const qualified = () => contestStandings(world).map(({ player }) => player);
  const startsAt = new Date(weekOf(now, SATURDAY)).setHours(FINAL_HOUR);
  if (!last || last.startsAt < startsAt) {
    // For a final in the past, accounts that start far into the game have taken part, too.
    const known = [...world.accounts.values()].filter(({ past }) => past > 0);
    const entrants = isSaturday(now) ? qualified() : [...known, ...seasonOf(world).others];
    hold(world, Bracket.of(entrants, startsAt));
  }
  const bracket = present(world).bracket!;
  if (!bracket.stageAt(now).round) bracket.seat(qualified());
  return bracket;
}

/** Begins a final, unless its time is over already. */
function hold(world: World, bracket: Bracket): void {
  const last = present(world).bracket;
  // The last final ends here, but its bets still have to be paid.
  if (last && !last.record.isPaid) payBets(last);
  saved(world).bracket = bracket.record;
  bracket.record.isPaid = bracket.endsAt < world.now();
  resume(world, bracket);
}

/** Goes on with a final, also after a restart of the server. What has ended meanwhile is decided and paid now. */
function resume(world: World, bracket: Bracket): void {
  present(world).bracket = bracket;
  if (bracket.record.isPaid) return;
  const at = (time: number, run: () => void) =>
    world.after(time - world.now(), () => present(world).bracket === bracket && run());
  if (bracket.startsAt >= world.now()) {
    at(bracket.startsAt - 2 * LEEWAY, () => bracketOf(world));
    at(bracket.startsAt, () => sendToAll(world, LIVE, 1));
  }
  // Decides one duel at a time, so that nobody has to wait for a whole round.
  const fightOut = (round: number): void => {
    // `halls` is asked for, so that the winners are saved.
    saved(world);
    if (!bracket.fightOn(round)) at(world.now() + 1, () => fightOut(round));
  };
  for (let round = 1; round <= ROUNDS; round++) at(bracket.fightsAt(round), () => fightOut(round));
  at(bracket.endsAt, () => {
    sendToAll(world, LIVE, 0);
    saved(world).bracket!.isPaid = true;
    payPlaces(bracket);
    payBets(bracket);
  });
}

function payPlaces(bracket: Bracket): void {
  const wins = bracket.winsBefore(ROUNDS + 1);
  for (const player of bracket.players.filter(({ openid }) => openid)) {
    const place = places[wins.get(player) ?? 0];
    // Several players share a place: "among the first eight".
    const shared = 2 ** Math.ceil(Math.log2(place));
    sendLetter(player, contestLetters.final, prizeOf(Boards.final, place), shared);
  }
}

function payBets(bracket: Bracket): void {
  const bets = new Map<Player, { all: number; right: number }>();
  for (const duel of bracket.duelsUntil(ROUNDS)) {
    for (const [player, { on, tickets }] of duel.bets) {
      const { all, right } = bets.get(player) ?? { all: 0, right: 0 };
      bets.set(player, { all: all + tickets, right: right + (on === bracket.winnerOf(duel) ? tickets : 0) });
    }
  }
  for (const [player, { all, right }] of bets) {
    const medals = right * MEDALS_RIGHT + (all - right) * MEDALS_WRONG;
    sendLetter(player, contestLetters.bets, some({ ms_medal: medals }), all, right);
  }
}

/** The duel of two players. Refuses until it is known that they meet. */
function duelOf({ world }: Player, atkPid: number, defPid: number): { bracket: Bracket; duel: Duel } {
  const bracket = bracketOf(world);
  const duel = bracket
    .duelsUntil(bracket.stageAt(world.now()).round)
    .find(({ sides: [left, right] }) => left.pid === atkPid && right.pid === defPid);
  if (!duel) throw new Refusal(Codes.missing);
  return { bracket, duel };
}

export const finalsFeature = {
  requests: {
    CROSS_FINAL_INFO: request({}, ({ world }) => {
      const bracket = bracketOf(world);
      const { round, state, endsAt } = bracket.stageAt(world.now());
      const wins = [...bracket.winsBefore(round)].map(([{ pid }, count]) => [pid, count]);
      return {
        ...regionOf(world),
        enterSec: endsAt / SECOND,
        playerPosMap: Object.fromEntries(bracket.players.map((player, k) => [k + 1, cardOf(player)])),
        result: Object.fromEntries(wins),
        state,
        round: Math.min(round, ROUNDS),
        msArenaState: state ? 3 : 1,
      };
    }),

    /** How many tickets are on each side, and who has won. */
    CROSS_FIGHT_INFO: request({ atkPid: id, defPid: id }, (player, { atkPid, defPid }) => {
      const { bracket, duel } = duelOf(player, atkPid, defPid);
      const bet = duel.bets.get(player);
      const isOver = duel.round < bracket.stageAt(player.world.now()).round;
      return {
        result: Object.fromEntries(bracket.ticketsOn(duel).map((tickets, k) => [duel.sides[k].pid, tickets])),
        guessNum: bet?.tickets ?? 0,
        guessPid: bet?.on.pid ?? 0,
        winPid: isOver ? bracket.winnerOf(duel).pid : 0,
      };
    }),

    /** Bets tickets on a duel. All tickets of a player have to be on the same side. */
    CROSS_FINAL_QUIZ: request({ atkPid: id, defPid: id, guessPid: id, guessNum: count }, (player, body) => {
      requireOpen(player, Functions.contest);
      const { bracket, duel } = duelOf(player, body.atkPid, body.defPid);
      const { round, state } = bracket.stageAt(player.world.now());
      const on = duel.sides.find(({ pid }) => pid === body.guessPid);
      const bet = duel.bets.get(player);
      const tickets = (bet?.tickets ?? 0) + body.guessNum;
      if (!on || (bet && bet.on !== on) || tickets > tuned(Tuning.mostTickets)) throw new Refusal(Codes.missing);
      if (duel.round !== round || state !== ContestStages.bets) throw new Refusal(closed);
      pay(player, some({ betTicket: body.guessNum }));
      duel.bets.set(player, { on, tickets });
    }),

    /** The records of a fight, as soon as it has begun. */
    CROSS_FIGHT_REPORT: request({ atkPid: id, defPid: id }, (player, { atkPid, defPid }) => {
      const { bracket, duel } = duelOf(player, atkPid, defPid);
      const { round, state } = bracket.stageAt(player.world.now());
      if (duel.round === round && state === ContestStages.bets) throw new Refusal(Codes.missing);
      return bracket.reportsOf(duel);
    }),
  },
  resumed({ world }) {
    const last = saved(world).bracket;
    if (last && !present(world).bracket) resume(world, new Bracket(last));
  },
  entered(player) {
    const now = player.world.now();
    // On a Saturday this also sets up the final, if nobody has done so yet.
    if (isSaturday(now) && bracketOf(player.world).stageAt(now).state) player.push(LIVE, 1);
  },
  midnight({ world }) {
    if (isSaturday(world.now())) bracketOf(world);
  },
  console: {
    /** Begins a final with this player, at a round: "final|3". With "final|6" it has just ended. */
    final(player, from) {
      const { world } = player;
      const others = contestStandings(world).flatMap((standing) =>
        standing.player === player ? [] : [standing.player],
      );
      const round = Math.min(ROUNDS + 1, Math.max(1, Number(from) || 1));
      hold(world, Bracket.of([player, ...others], world.now() - (round - 1) * Bracket.roundLength));
      sendToAll(world, LIVE, Number(round <= ROUNDS));
    },
  },
} satisfies Feature;
