import { seatNews } from '../../content/tables/wf_log_contest';
import { Functions } from '../../src/config/functions';
import { SeatPhases } from '../../src/crossserver/contest/rules';
import { assign } from '../../src/engine/assign';
import { MINUTE, SECOND } from '../../src/engine/units';
import { fightOut } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { slice } from '../core/feature';
import { writeValues } from '../core/logs';
import type { Player } from '../core/player';
import { seeded } from '../core/seeded';
import type { World } from '../core/world';
import { Neighbour, powerOf } from '../people/neighbours';
import { chanceOf, matched, strengths } from './rivals';

// An evening on the mountain with its seats: who has them, and what neighbours do there by themselves.

export const DURATION = 20 * MINUTE;

const SEAT_COUNT = 24;
/** How many seats are free when the evening begins. */
const FREE_SEATS = 6;
/** Seats up to this rank always have a holder. */
const ALWAYS_TAKEN = 3;
/** Power of the person on the first seat, compared with the best player. */
const FIRST_POWER = 1.1;
/** Power of the person on the last seat, compared with the weakest player. */
const LAST_POWER = 0.75;

/** For this time after a fight for a seat, nobody can attack its new holder. */
const SAFE_TIME = MINUTE;
/** Time between two fights of neighbours. */
const FIGHT_INTERVAL = 20 * SECOND;
/** How long a fight of neighbours takes. */
const FIGHT_TIME = 15 * SECOND;
/** Time until a neighbour attacks a player's seat again. */
const VISIT_INTERVAL = 4 * MINUTE;
/** Power of a neighbour who attacks a player, compared with that player. */
const VISITOR_POWER = 0.9;

export interface Seat {
  /** `lo` is the number of the card that covers the seat, `rank` the seat's place. */
  lo: number;
  rank: number;
  holder?: Player;
  safeUntil: number;
  fightsUntil: number;
  /** When the next neighbour attacks, if a player has the seat. */
  visitAt: number;
}

/** What has happened on the mountain, the latest first: the line of "wf_log", its values and the time. */
const saved = slice('mountain', (_owner: World | Player) => ({
  lines: [] as [line: number, values: string, time: number][],
}));
const MOST_NEWS = 30;
const worldOf = (owner: World | Player): World => ('world' in owner ? owner.world : owner);
export const newsOf = (owner: World | Player) => saved(owner).lines;
export function addNews(owner: World | Player, line: number, ...values: (string | number)[]): void {
  newsOf(owner).unshift([line, writeValues(values), worldOf(owner).now()]);
  newsOf(owner).splice(MOST_NEWS);
}

/** What is saved of an evening. */
export interface Held {
  opensAt: number;
  endsAt: number;
  /** How many likes the person at each place has got. */
  likes: Map<number, number>;
  seats?: Seat[];
  isPaid: boolean;
}

export const newEvening = (opensAt: number): Held => ({
  opensAt,
  endsAt: opensAt + DURATION,
  likes: new Map(),
  isPaid: false,
});

export class Evening {
  constructor(
    readonly world: World,
    /** Asks for the slice each time, so that changes are saved. */
    readonly held: () => Held,
  ) {}

  get record(): Held {
    return this.held();
  }

  get opensAt(): number {
    return this.record.opensAt;
  }

  /** The seats. They are dealt when somebody first asks for them. */
  get seats(): Seat[] {
    this.record.seats ??= this.deal();
    return this.record.seats;
  }
  get phase(): number {
    const now = this.world.now();
    return now < this.opensAt ? SeatPhases.announced : now < this.record.endsAt ? SeatPhases.open : SeatPhases.ranking;
  }
  seatOf(player: Player): Seat | undefined {
    return this.seats.find(({ holder }) => holder === player);
  }

  /** Gives the player a seat. Their earlier one becomes free. */
  sit(player: Player, seat: Seat): void {
    const last = this.seatOf(player);
    if (last) last.holder = undefined;
    const now = this.world.now();
    assign(seat, { holder: player, safeUntil: now + SAFE_TIME, fightsUntil: 0, visitAt: now + VISIT_INTERVAL });
  }

  /** Lets neighbours fight until the evening is over. Calls `tellLost` for players who have lost their seat. */
  live(tellLost: (player: Player, rank: number) => void): void {
    const { world } = this;
    world.after(FIGHT_INTERVAL, () => {
      if (this.phase !== SeatPhases.open) return;
      this.brawl();
      for (const seat of this.seats) {
        const { holder, visitAt, safeUntil, rank } = seat;
        if (!holder || holder instanceof Neighbour || world.now() < Math.max(visitAt, safeUntil)) continue;
        if (this.visit(seat, holder)) tellLost(holder, rank);
      }
      this.live(tellLost);
    });
  }

  /** Lets a neighbour attack another one with a better seat. If the attacker wins, they exchange seats. */
  private brawl(): void {
    const { world } = this;
    const now = world.now();
    const ready = this.seats.filter(
      ({ holder, safeUntil, fightsUntil }) => holder instanceof Neighbour && now > Math.max(safeUntil, fightsUntil),
    );
    const seat = ready.length && world.pick(ready);
    const from = seat && ready.filter(({ rank }) => rank > seat.rank).sort((a, b) => a.rank - b.rank)[0];
    if (!seat || !from) return;
    seat.fightsUntil = from.fightsUntil = now + FIGHT_TIME;
    const [holder, rival] = [seat.holder!, from.holder!];
    world.after(FIGHT_TIME, () => {
      const isSame = this.seats.includes(seat) && seat.holder === holder && from.holder === rival;
      if (!isSame || world.random() > chanceOf(powerOf(rival), powerOf(holder))) return;
      assign(seat, { holder: rival, safeUntil: world.now() + SAFE_TIME });
      from.holder = holder;
      addNews(world, seatNews.won, rival.name, holder.name, seat.rank);
    });
  }

  /** Lets a neighbour attack a player's seat. Returns whether the player has lost it. */
  private visit(seat: Seat, player: Player): boolean {
    const { world } = this;
    const seated = this.seats.flatMap(({ holder }) => holder ?? []);
    const [rival] = matched(world, [powerOf(player) * VISITOR_POWER], seated);
    rival.dress();
    const { won } = fightOut(sideOf(rival), sideOf(player), world.between(0, 2 ** 31));
    const now = world.now();
    assign(seat, { visitAt: now + VISIT_INTERVAL, safeUntil: now + SAFE_TIME });
    addNews(player, won ? seatNews.lost : seatNews.kept, rival.name, seat.rank);
    if (won) seat.holder = rival;
    return won;
  }

  private deal(): Seat[] {
    const { world } = this;
    const chance = seeded(Math.floor(this.opensAt / SECOND));
    const shuffled = (from: number) =>
      Array.from({ length: SEAT_COUNT - from }, (_, k) => ({ rank: k + 1 + from, lot: chance() }))
        .sort((a, b) => a.lot - b.lot)
        .map(({ rank }) => rank);
    const free = shuffled(ALWAYS_TAKEN).slice(0, FREE_SEATS);
    const places = shuffled(0);
    const powers = strengths(world, Functions.seats, SEAT_COUNT, [FIRST_POWER, LAST_POWER]);
    const people = matched(
      world,
      places.map((rank) => powers[rank - 1]),
    );
    return places.map((rank, k) => ({
      lo: k + 1,
      rank,
      holder: free.includes(rank) ? undefined : people[k],
      safeUntil: 0,
      fightsUntil: 0,
      visitAt: 0,
    }));
  }
}
