import type { BattleRecord } from '../../src/battle/records';
import { Tuning } from '../../src/config/tuning';
import { ContestStages } from '../../src/crossserver/contest/rules';
import { SECOND } from '../../src/engine/units';
import { fightOut } from '../battle/battles';
import { sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { LEEWAY } from '../core/clock';
import type { Player } from '../core/player';
import { seeded } from '../core/seeded';
import { tuned } from '../core/tables';
import { Neighbour, powerOf } from '../people/neighbours';
import { chanceOf } from './rivals';

/** Milliseconds for betting before each round, and for the fights of a round. */
const [BETTING, FIGHTING] = [Tuning.finalBetting, Tuning.finalFighting].map((id) => tuned(id) * SECOND);
export const ROUNDS = tuned(Tuning.finalRounds);

/** The places of the preliminary by seat. So the strongest players meet as late as possible. */
const seats = [1, 16, 8, 9, 4, 13, 5, 12, 2, 15, 7, 10, 3, 14, 6, 11];

/** Least number of tickets that neighbours bet on a fight. */
const FEWEST_TICKETS = 120;
const MOST_TICKETS = 300;
/**
 * A fight that is made up for viewers has to end with the known winner. Each time that it doesn't, the winner gets this
 * much stronger.
 */
const FORM_STEP = 0.05;

export interface Duel {
  readonly round: number;
  readonly sides: readonly [Player, Player];
  readonly seed: number;
  readonly bets: Map<Player, { on: Player; tickets: number }>;
  winner?: Player;
}

/** What is saved of a final. */
export interface Held {
  /** The players by their seats. */
  players: readonly Player[];
  startsAt: number;
  rounds: Duel[][];
  isPaid: boolean;
}

/** `round` is 0 before the first round, and `ROUNDS` + 1 after the last. */
interface Stage {
  round: number;
  state: (typeof ContestStages)[keyof typeof ContestStages];
  endsAt: number;
}

/** A final of sixteen players, in which one is left at the end. */
export class Bracket {
  static get roundLength(): number {
    return BETTING + FIGHTING;
  }
  private readonly reports = new Map<Duel, BattleRecord[]>();

  constructor(readonly record: Held) {}

  /** Makes a new final. The players are in the order of their places. */
  static of(entrants: readonly Player[], startsAt: number): Bracket {
    const bracket = new Bracket({ players: [], startsAt, rounds: [], isPaid: false });
    bracket.seat(entrants);
    return bracket;
  }

  /** Seats the players by their places. Only for a final that hasn't begun. */
  seat(entrants: readonly Player[]): void {
    this.record.players = seats.map((place) => entrants[place - 1]);
  }

  get players(): readonly Player[] {
    return this.record.players;
  }
  get startsAt(): number {
    return this.record.startsAt;
  }

  get endsAt(): number {
    return this.startsAt + ROUNDS * Bracket.roundLength;
  }

  /** When the fights of a round begin. */
  fightsAt(round: number): number {
    return this.startsAt + (round - 1) * Bracket.roundLength + BETTING;
  }

  stageAt(now: number): Stage {
    const gone = now + LEEWAY - this.startsAt;
    if (gone < 0) return { round: 0, state: ContestStages.rest, endsAt: this.startsAt };
    const round = Math.floor(gone / Bracket.roundLength) + 1;
    if (round > ROUNDS) return { round: ROUNDS + 1, state: ContestStages.rest, endsAt: this.endsAt };
    const fightsAt = this.fightsAt(round);
    return now + LEEWAY < fightsAt
      ? { round, state: ContestStages.bets, endsAt: fightsAt }
      : { round, state: ContestStages.fight, endsAt: fightsAt + FIGHTING };
  }

  /** All duels up to a round. The winners of each round meet in the next one. */
  duelsUntil(round: number): Duel[] {
    return Array.from({ length: Math.min(round, ROUNDS) }, (_, k) => this.duels(k + 1)).flat();
  }

  /** Decides the next duel of a round. Returns true when all are decided. */
  fightOn(round: number): boolean {
    const duel = this.duels(round).find(({ winner }) => !winner);
    if (duel) this.winnerOf(duel);
    return !duel;
  }

  /** How many duels each player has won before a round. */
  winsBefore(round: number): Map<Player, number> {
    const wins = new Map<Player, number>();
    for (const duel of this.duelsUntil(round - 1)) {
      const winner = this.winnerOf(duel);
      wins.set(winner, (wins.get(winner) ?? 0) + 1);
    }
    return wins;
  }

  /**
   * The winner of a duel. If a player takes part, it is really fought. Between neighbours, power and chance decide, and
   * a fight is only made up when somebody wants to watch it.
   */
  winnerOf(duel: Duel): Player {
    const [left, right] = duel.sides;
    if (duel.winner) return duel.winner;
    if (duel.sides.some((side) => !(side instanceof Neighbour))) this.fight(duel);
    else duel.winner = seeded(duel.seed)() < chanceOf(powerOf(left), powerOf(right)) ? left : right;
    return duel.winner!;
  }

  reportsOf(duel: Duel): BattleRecord[] {
    this.winnerOf(duel);
    return this.reports.get(duel) ?? this.fight(duel);
  }

  /** Tickets on each side, from players and neighbours. Most neighbours bet on the stronger side. */
  ticketsOn({ sides, seed, bets }: Duel): number[] {
    const all = FEWEST_TICKETS + Math.floor((MOST_TICKETS - FEWEST_TICKETS) * seeded(seed + 1)());
    const trust = sides.map((side) => powerOf(side) ** 3);
    return sides.map((side, k) =>
      [...bets.values()].reduce(
        (sum, { on, tickets }) => sum + (on === side ? tickets : 0),
        Math.round((all * trust[k]) / (trust[0] + trust[1])),
      ),
    );
  }

  private duels(round: number): Duel[] {
    this.record.rounds[round] ??= pairs(this.entrants(round)).map((sides) => ({
      round,
      sides,
      seed: sides[0].world.between(0, 2 ** 31),
      bets: new Map(),
    }));
    return this.record.rounds[round];
  }

  /** Fights a duel. If the winner is known already, that side gets stronger until it wins. */
  private fight(duel: Duel): BattleRecord[] {
    const [left, right] = duel.sides;
    for (let form = 1; ; form += FORM_STEP) {
      const [own, other] = duel.sides.map((side) => inForm(side, side === duel.winner ? form : 1));
      const { won, reports } = fightOut(own, other, duel.seed);
      const winner = won ? left : right;
      duel.winner ??= winner;
      if (winner !== duel.winner) continue;
      this.reports.set(duel, reports);
      return reports;
    }
  }

  private entrants(round: number): readonly Player[] {
    const half = this.players.length / 2;
    if (round < 3) return this.players.slice((round - 1) * half, round * half);
    const before = round === 3 ? [...this.duels(1), ...this.duels(2)] : this.duels(round - 1);
    return before.map((duel) => this.winnerOf(duel));
  }
}

const pairs = (players: readonly Player[]): [Player, Player][] =>
  Array.from({ length: players.length / 2 }, (_, k) => [players[2 * k], players[2 * k + 1]]);

function inForm(player: Player, form: number): Side {
  player.dress();
  const side = sideOf(player);
  const better = (value: number) => Math.round(value * form);
  return {
    ...side,
    fighters: side.fighters.map(({ values: { att, def, m_def, hp, ...values }, ...fighter }) => ({
      ...fighter,
      values: { ...values, att: better(att), def: better(def), m_def: better(m_def), hp: better(hp) },
    })),
  };
}
