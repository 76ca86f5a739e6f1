import { contestLetters } from '../../content/tables/email_contest';
import { seatNews } from '../../content/tables/wf_log_contest';
import { Boards } from '../../src/config/boards';
import { Functions } from '../../src/config/functions';
import { Tuning } from '../../src/config/tuning';
import { SeatPhases } from '../../src/crossserver/contest/rules';
import type { CrossAllEvent } from '../../src/crossserver/contest/SeatEvents';
import { assign } from '../../src/engine/assign';
import { MINUTE } from '../../src/engine/units';
import { prizeOf } from '../activity/standings';
import { decide, startBattle } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { id } from '../core/body';
import { midnight } from '../core/days';
import { type Feature, request, slice, transient } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned, tunedText } from '../core/tables';
import type { World } from '../core/world';
import { sendLetter } from '../social/email';
import { addNews, DURATION, Evening, type Held, newEvening, newsOf, type Seat } from './mountain';
import { sendToAll } from './rivals';

// Every evening, players fight for seats on the mountain and try to keep them.

/** Push: the state of the evening. */
const STATE: Push<CrossAllEvent> = 5052;
/** The hour at which the fights begin. */
const OPENING_HOUR = 19;
/** How long before the opening hour the fights are announced. */
const ANNOUNCED_BEFORE = 30 * MINUTE;
const REST_TIME = 20_000;
const FIGHT_TIME = MINUTE;

const savedHall = slice('seats.hall', (_world: World) => ({ evening: undefined as Held | undefined }));
/** The present evening. `isWatched` tells whether a timer is set that announces the next evening. */
const present = transient((_world: World) => ({ evening: undefined as Evening | undefined, isWatched: false }));

const saved = slice('seats.state', () => ({
  /** The evening that the fields below belong to, and the cards that the player has turned. */
  evening: 0,
  turned: new Set<number>(),
  /** Who had which seat, and the player's own place, when the player was last told of them. */
  seen: new Map<number, Player | undefined>(),
  seenRank: 0,
  /** The player's place before it changed, until the player is told. */
  movedFrom: undefined as number | undefined,
  best: 0,
  restsUntil: 0,
  liked: new Set<number>(),
  isThanked: false,
}));

/** When the fights begin today, or `days` later. */
const openingOn = (now: number, days = 0): number => new Date(midnight(now, days)).setHours(OPENING_HOUR);

/** The evening that was announced last. */
function eveningOf(world: World): Evening {
  const now = world.now();
  const today = openingOn(now);
  const opensAt = now >= today - ANNOUNCED_BEFORE ? today : openingOn(now, -1);
  const last = savedHall(world).evening;
  if (!last || last.opensAt < opensAt) hold(world, newEvening(opensAt));
  return present(world).evening!;
}

const stateOf = (evening: Evening) => ({
  type: evening.phase,
  status: 1,
  startTime: Math.max(0, evening.opensAt - evening.world.now()),
});

function hold(world: World, held: Held): void {
  const hall = savedHall(world);
  // If an earlier evening is still going on, it ends without rewards.
  if (hall.evening) hall.evening.endsAt = Math.min(hall.evening.endsAt, world.now());
  hall.evening = held;
  held.isPaid = held.endsAt < world.now();
  resume(world, held);
}

/** Goes on with an evening, also after a restart of the server. */
function resume(world: World, held: Held): void {
  const evening = new Evening(world, () => savedHall(world) && held);
  const { opensAt, endsAt } = held;
  present(world).evening = evening;
  const at = (time: number, run: () => void) =>
    world.after(time - world.now(), () => present(world).evening === evening && run());
  sendToAll(world, STATE, stateOf(evening));
  if (evening.phase === SeatPhases.open) evening.live(moved);
  else if (evening.phase === SeatPhases.announced) {
    at(opensAt, () => {
      sendToAll(world, STATE, stateOf(evening));
      evening.live(moved);
    });
  }
  if (!evening.record.isPaid) at(endsAt, () => evening.record.endsAt === endsAt && close(evening));
}

/** Pays the players who have a seat at the end. */
function close(evening: Evening): void {
  const { world } = evening;
  savedHall(world).evening!.isPaid = true;
  for (const { holder, rank } of evening.seats) {
    if (!holder || world.accounts.get(holder.pid) !== holder) continue;
    sendLetter(holder, contestLetters.seats, prizeOf(Boards.seats, rank), rank);
  }
  sendToAll(world, STATE, stateOf(evening));
}

/** Notes that a player's place has changed. */
function moved(player: Player, from: number): void {
  const record = saved(player);
  record.movedFrom ??= from;
  const rank = eveningOf(player.world).seatOf(player)?.rank;
  if (rank) record.best = Math.min(rank, record.best || rank);
}

function takeSeat(evening: Evening, player: Player, seat: Seat): void {
  const from = evening.seatOf(player)?.rank ?? 0;
  evening.sit(player, seat);
  moved(player, from);
}

function attack(player: Player, evening: Evening, seat: Seat, holder: Player) {
  const { world } = player;
  const prize = `seat ${seat.lo}`;
  holder.dress();
  return startBattle(player, {
    prize,
    foes: sideOf(holder),
    leads: true,
    takes() {
      const last = evening.seatOf(player);
      // A player who attacks can be attacked, too.
      if (last) last.safeUntil = 0;
      seat.fightsUntil = world.now() + FIGHT_TIME;
    },
    settle(won) {
      const isOpen = evening.phase === SeatPhases.open;
      seat.fightsUntil = 0;
      if (seat.holder && seat.holder !== holder) {
        // Another player has taken the seat during the fight. So the player who was too late can fight again at once.
        const { name } = seat.holder;
        addNews(player, seatNews.late, name, seat.rank);
        return { late: name };
      }
      saved(player).restsUntil = world.now() + REST_TIME;
      if (!won || !isOpen) return undefined;
      takeSeat(evening, player, seat);
      addNews(player, seatNews.ownWin, holder.name, seat.rank);
      addNews(world, seatNews.won, player.name, holder.name, seat.rank);
      decide(world, prize);
      return undefined;
    },
  });
}

/** Everything about the seats for a player. Remembers that the player has seen it. */
function seatsFor(player: Player) {
  const evening = eveningOf(player.world);
  const record = saved(player);
  if (record.evening !== evening.opensAt)
    assign(record, { evening: evening.opensAt, turned: new Set(), movedFrom: undefined, restsUntil: 0 });
  const { phase, seats, opensAt } = evening;
  const { endsAt } = evening.record;
  const now = player.world.now();
  const seat = evening.seatOf(player);
  record.seen = new Map(seats.map(({ lo, holder }) => [lo, holder]));
  record.seenRank = seat?.rank ?? 0;
  const from = record.movedFrom;
  record.movedFrom = undefined;
  return {
    type: phase,
    loc: record.seenRank,
    curRank: record.seenRank,
    log_rank: record.best,
    award: Number(record.isThanked),
    likeNum: record.liked.size,
    endTime: Math.max(0, (phase === SeatPhases.announced ? opensAt : endsAt) - now),
    pro: Math.max(0, (seat?.safeUntil ?? 0) - now),
    cd: Math.max(0, record.restsUntil - now),
    llo: [...record.turned],
    time: now,
    ...(from !== undefined && from !== record.seenRank && { i: true, irank: from }),
    ...(phase === SeatPhases.open && { use: seats.map((seat) => cardOf(seat, now)) }),
  };
}

const faceOf = ({ pid, name, pictureId: picture, zone }: Player) => ({ pid, sid: zone.id, name, picture });
const cardOf = ({ lo, rank, holder, safeUntil, fightsUntil }: Seat, now: number) => ({
  lo,
  rank,
  ...(holder && { ...faceOf(holder), proTime: safeUntil, battle: fightsUntil > now }),
});

/** How many likes a place has from the start. Better places have more. */
const fansOf = (rank: number): number => Math.round(120 / (rank + 1));

export const seatsFeature = {
  requests: {
    CROSS_ALL_CHAXUN: request({}, (player) => {
      const seats = seatsFor(player);
      const { record, seats: all } = eveningOf(player.world);
      const { liked } = saved(player);
      const rank = all.flatMap(({ rank, holder }) =>
        holder
          ? { rank, ...faceOf(holder), like: liked.has(rank), num: fansOf(rank) + (record.likes.get(rank) ?? 0) }
          : [],
      );
      return { ...seats, ...(seats.type === SeatPhases.ranking && { rank }) };
    }),

    /**
     * Turns a card, and tries to take the seat below it. If the client knows of a holder with a better place than the
     * player's, it waits for a fight. Otherwise it waits for news of the seats. So the server decides by what it has
     * last told the client.
     */
    CROSS_ALL_ZHANDONG: request({ lo: id }, (player, { lo }) => {
      requireOpen(player, Functions.seats);
      const { world } = player;
      const evening = eveningOf(world);
      const record = saved(player);
      const seat = evening.seats.find((seat) => seat.lo === lo);
      if (!seat) throw new Refusal(Codes.missing);
      if (evening.phase !== SeatPhases.open) throw new Refusal(Codes.seatsClosed);
      if (seat.holder === player) throw new Refusal(Codes.ownSeat);
      if (record.restsUntil > world.now()) throw new Refusal(Codes.resting);
      const foe = record.seen.get(lo);
      const isWorse = record.seenRank > 0 && seat.rank > record.seenRank;
      // Another player has taken the seat since this one has looked.
      if (!foe && !isWorse && seat.holder) throw new Refusal(Codes.seatFought);
      record.turned.add(lo);
      if (isWorse) return seatsFor(player);
      if (!foe) {
        takeSeat(evening, player, seat);
        addNews(world, seatNews.taken, player.name, seat.rank);
        return seatsFor(player);
      }

      if (seat.safeUntil > world.now()) throw new Refusal(Codes.seatSafe);
      return attack(player, evening, seat, foe);
    }),

    CROSS_ALL_RIZHI: request({}, (player) => [...newsOf(player), ...newsOf(player.world)]),

    CROSS_ALL_DIANZAN: request({ rank: id }, (player, { rank }) => {
      requireOpen(player, Functions.seats);
      const { record, seats } = eveningOf(player.world);
      const { liked } = saved(player);
      if (liked.size >= tuned(Tuning.seatLikes)) throw new Refusal(Codes.noLikes);
      if (liked.has(rank) || !seats.find((seat) => seat.rank === rank)?.holder) throw new Refusal(Codes.missing);
      liked.add(rank);
      record.likes.set(rank, (record.likes.get(rank) ?? 0) + 1);
    }),

    /** The reward for giving likes. The client shows it by itself. */
    CROSS_ALL_DIANZANREWARD: request({}, (player) => {
      const record = saved(player);
      if (record.isThanked || record.liked.size < tuned(Tuning.seatLikes)) throw new Refusal(Codes.missing);
      grantQuietly(player, tunedText(Tuning.seatLikePay));
      record.isThanked = true;
    }),
  },
  entered(player) {
    player.push(STATE, stateOf(eveningOf(player.world)));
    watch(player.world);
  },
  resumed({ world }) {
    const last = savedHall(world).evening;
    if (last && !present(world).evening) resume(world, last);
  },
  newDay(player) {
    assign(saved(player), { liked: new Set(), isThanked: false });
  },
  console: {
    /** Ends the evening (1), begins one in a minute (2), or at once (3). */
    seats({ world }, phase) {
      const evening = eveningOf(world);
      const now = world.now();
      if (Number(phase) === SeatPhases.announced) hold(world, newEvening(now + MINUTE));
      else if (Number(phase) === SeatPhases.open) hold(world, newEvening(now));
      else if (evening.phase === SeatPhases.open) {
        evening.record.endsAt = now;
        close(evening);
      } else hold(world, newEvening(now - DURATION));
    },
  },
} satisfies Feature;

/** Announces each evening. Begins when the first player signs in. */
function watch(world: World): void {
  const hall = present(world);
  if (hall.isWatched) return;
  hall.isWatched = true;
  const wait = () => {
    const now = world.now();
    const next = [0, 1].map((days) => openingOn(now, days) - ANNOUNCED_BEFORE).find((time) => time > now)!;
    world.after(next - now, () => {
      eveningOf(world);
      wait();
    });
  };
  wait();
}
