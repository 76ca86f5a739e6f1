import { Functions } from '../../src/config/functions';
import { WarStages } from '../../src/country/war/rules';
import { assign } from '../../src/engine/assign';
import { upTo } from '../../src/engine/count';
import { MINUTE, WEEK } from '../../src/engine/units';
import type { Body, Shape } from '../core/body';
import { request, slice, transient } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import type { World, Zone } from '../core/world';
import { accountOf, near, neighbours, powerOf } from '../people/neighbours';
import { type Phase, phaseAt, roundsOf, seasonOf, seasonsBetween } from './warCalendar';
import { fightMatch, Match, type MatchRecord } from './warMatch';
import { tellWar } from './warNews';
import { type Books, booksBefore, enter } from './warPast';
import { payRound } from './warPay';

// The four countries of a region meet. Everybody meets everybody in a season: a round has two matches.

const COUNTRIES_OF_REGION = 4;
/** Pairs of attackers and defenders in each round, by their places. */
const pairs = [
  [
    [0, 1],
    [2, 3],
  ],
  [
    [1, 2],
    [3, 0],
  ],
  [
    [0, 2],
    [1, 3],
  ],
];

/** How many fight for a country; neighbours fill the places that players leave. */
const FIGHTERS_OF_COUNTRY = 16;
/** Some neighbours sign up at once, the others one by one. */
const EAGER_PART = 0.4;
const LAST_NUMBER = 999;
/** Points of a country for a match; each duel that its people win brings one more. */
const POINTS_WON = 100;

/** Player and number, by which they step forward. */
interface Entry {
  pid: number;
  seqNum: number;
}

/** What a slice keeps of a round, by country. */
interface RoundRecord {
  players: Map<number, Entry[]>;
  others: Map<number, Entry[]>;
  isBooked: boolean;
}
/** What is kept of a war. */
interface WarRecord {
  ahead: number;
  phase: Phase;
  startedAt: number;
  books: Books;
  rounds: RoundRecord[];
  /** How often each member of the hall of fame was liked, by player. */
  likes: Map<number, number>;
}

/** Matches of the country that attacks, by round. They are long and never change: so they are kept apart. */
const fought = slice('war.matches', (_zone: Zone) => new Map<number, { season: number; match: MatchRecord }>());

/** An evening of the war: the people who have signed up, and what has come of it. */
export class Round {
  private ended: readonly Match[] = [];
  /** Matches that go on, by their attackers. */
  private readonly fights = new Map<Zone, ReturnType<typeof fightMatch>>();
  /** Power of the best player. */
  private best?: number;

  constructor(
    readonly war: War,
    readonly number: number,
    readonly record: RoundRecord,
  ) {}

  /** The fighters of a country, or those who have signed up so far. */
  entriesOf(zone: Zone): Entry[] {
    const players = this.record.players.get(zone.id) ?? [];
    const others = this.othersOf(zone).slice(
      0,
      Math.max(0, Math.ceil(FIGHTERS_OF_COUNTRY * this.gathered) - players.length),
    );
    return [...players, ...others].sort((a, b) => a.seqNum - b.seqNum);
  }
  entryOf(player: Player): Entry | undefined {
    return this.record.players.get(player.zone.id)?.find(({ pid }) => pid === player.pid);
  }

  signUp(player: Player): Entry {
    const entry = { pid: player.pid, seqNum: this.freeNumber(player.zone) };
    const { players } = this.record;
    players.set(player.zone.id, [...(players.get(player.zone.id) ?? []), entry]);
    return entry;
  }

  /** A number that is free in the country. */
  freeNumber(zone: Zone): number {
    const { players, others } = this.record;
    const taken = [...(players.get(zone.id) ?? []), ...(others.get(zone.id) ?? [])].map(({ seqNum }) => seqNum);
    const free = upTo(LAST_NUMBER).filter((number) => !taken.includes(number));
    return zone.world.pick(free);
  }

  /** The attacker and the defender of each match. */
  get pairs(): Zone[][] {
    return pairs[this.number - 1].map((places) => places.map((place) => this.war.zones[place]));
  }

  get isFought(): boolean {
    const { phase } = this.war;
    return this.number < phase.round || phase.stage >= WarStages.fights;
  }

  /** Both matches once they are fought out, however long it takes to see them; none before that. */
  get matches(): readonly Match[] {
    if (!this.ended.length) {
      const matches = this.pairs.flatMap(([atk, def]) => {
        const record = this.recordOf(atk);
        return record ? new Match(atk, def, record) : [];
      });
      if (matches.length === this.pairs.length) this.ended = matches;
    }
    return this.ended;
  }
  private recordOf(atk: Zone): MatchRecord | undefined {
    const known = fought(atk).get(this.number);
    return known?.season === this.war.phase.season ? known.match : undefined;
  }

  /** Goes on with the fights for some milliseconds; true once all are over. */
  fightOn(): boolean {
    return this.matches.length > 0 || this.pairs.every(([atk, def]) => !!this.recordOf(atk) || this.fightOut(atk, def));
  }
  private fightOut(atk: Zone, def: Zone): boolean {
    const { world, phase } = this.war;
    const fight = this.fights.get(atk);
    if (!fight) {
      const [attackers, defenders] = [atk, def].map((zone) =>
        this.entriesOf(zone).map(({ pid }) => accountOf(world, pid)!),
      );
      this.fights.set(atk, fightMatch(attackers, defenders, world.random));
      return false;
    }
    const { done, value: match } = fight.next();
    if (!done) return false;
    fought(atk).set(this.number, { season: phase.season, match });
    return true;
  }

  /** Part of the neighbours who have signed up by now. */
  private get gathered(): number {
    const { phase, now, startedAt } = this.war;
    if (this.number !== phase.round || phase.stage !== WarStages.signUp) return 1;
    return EAGER_PART + (1 - EAGER_PART) * ((now - startedAt) / (phase.endsAt - startedAt));
  }

  /** Neighbours who are a match for the players of the four countries. */
  private othersOf(zone: Zone): Entry[] {
    let entries = this.record.others.get(zone.id);
    if (!entries) {
      const { zones } = this.war;
      this.best ??= Math.max(1, ...zones.flatMap((zone) => [...zone.players.values()].map(powerOf)));
      // The youngest country can keep up, too.
      const common = Math.min(...zones.map((zone) => neighbours(zone)[2 * FIGHTERS_OF_COUNTRY].power));
      const power = Math.min(common, this.best);
      this.record.others.set(zone.id, (entries = []));
      for (const { pid } of near(zone, power, FIGHTERS_OF_COUNTRY))
        entries.push({ pid, seqNum: this.freeNumber(zone) });
    }
    return entries;
  }
}

interface Standing {
  zone: Zone;
  rank: number;
  score: number;
}
interface Feat {
  pid: number;
  name: string;
  countryId: number;
  dmg: number;
  mvp: number;
  kill: number;
}

/** The war of four countries, by its own clock: the tester's console moves it on. */
export class War {
  private readonly known: Round[] = [];
  private isCatchingUp = false;
  private stop?: () => void;

  constructor(
    readonly world: World,
    readonly zones: readonly Zone[],
    /** Asks the slice each time: what is asked for gets written down. */
    readonly held: () => WarRecord,
  ) {
    if (this.startedAt > this.now) this.goBack();
    this.wait();
  }

  /** The clock was ahead: what has yet to come is fought anew. */
  private goBack(): void {
    const { record, now } = this;
    const phase = phaseAt(now);
    const known = phase.season === record.phase.season ? record.rounds : [];
    assign(record, { phase, startedAt: now, rounds: roundsUntil(phase, known) });
    for (const zone of this.zones) for (let k = phase.round; k <= pairs.length; k++) fought(zone).delete(k);
  }

  get record(): WarRecord {
    return this.held();
  }

  static beginning(world: World, zones: readonly Zone[]): WarRecord {
    const now = world.now();
    const phase = phaseAt(now);
    const books = booksBefore(zones, firstSeasonOf(zones), phase.season);
    return { ahead: 0, phase, startedAt: now, books, rounds: roundsUntil(phase), likes: new Map() };
  }

  get phase(): Phase {
    return this.record.phase;
  }
  /** When the present stage began. */
  get startedAt(): number {
    return this.record.startedAt;
  }
  get rounds(): Round[] {
    return this.record.rounds.map((record, k) => {
      if (this.known[k]?.record !== record) this.known[k] = new Round(this, k + 1, record);
      return this.known[k];
    });
  }
  /** What all rounds have left. */
  get books(): Books {
    return this.record.books;
  }

  get now(): number {
    return this.world.now() + this.record.ahead;
  }
  /** Turns a time of the war's clock into one of the players' clocks. */
  toClock(time: number): number {
    return time - this.record.ahead;
  }
  /** The season in which the first of its countries opened. */
  get firstSeason(): number {
    return firstSeasonOf(this.zones);
  }
  /** From 1 on. */
  get season(): number {
    return seasonsBetween(this.firstSeason, this.phase.season) + 1;
  }
  /** When the days of the rounds begin, by the players' clocks. */
  get roundTimes(): number[] {
    return roundsOf(this.phase.season).map((day) => this.toClock(day));
  }
  get round(): Round {
    return this.rounds.at(-1)!;
  }
  /** Rounds that are decided. */
  get decided(): Round[] {
    return this.phase.stage === WarStages.over ? this.rounds : this.rounds.slice(0, -1);
  }
  get players(): Player[] {
    return this.zones.flatMap((zone) =>
      [...zone.players.values()].filter((player) => isOpen(player, Functions.countryWar)),
    );
  }

  /** Goes on to the next time that a stage begins. */
  skipTo(stage: number): void {
    const { phase } = this;
    do {
      this.record.ahead += Math.max(0, this.phase.endsAt - this.now);
      this.passTime();
    } while (this.phase === phase || this.phase.stage !== stage);
    this.wait();
  }

  /** Goes through the stages that are over by now, as far as their fights are: those of a round come before it is shown. */
  passTime(): void {
    while (this.phase.endsAt <= this.now && this.isReady()) {
      const last = this.phase;
      const isLongAgo = this.now - last.endsAt > WEEK;
      this.record.startedAt = last.endsAt;
      this.record.phase = phaseAt(last.endsAt);
      if (this.phase.season !== last.season) {
        this.record.rounds = [];
        // Seasons have passed without a player.
        if (isLongAgo) this.record.phase = phaseAt(this.now);
      }
      this.record.rounds = roundsUntil(this.phase, this.record.rounds);
      this.begin();
    }
  }

  /**
   * Goes on with the fights that the next stage asks for; true once there are none. A server that has slept through them
   * first catches up, as what players see then hangs on it.
   */
  private isReady(): boolean {
    const { phase, rounds, players, now } = this;
    if (phase.stage === WarStages.signUp || !players.length) return true;
    let isReady: boolean;
    do isReady = rounds.every((round) => round.fightOn());
    while (!isReady && now - phase.endsAt > MINUTE);
    return isReady;
  }

  private begin(): void {
    const { phase, players } = this;
    if (phase.stage === WarStages.over && players.length) payRound(this);
    for (const zone of this.zones) for (const player of zone.players.values()) tellWar(player, this);
  }

  /**
   * Fights out what was over before anybody came to see it. Others have their turn in between: all at once would keep
   * everybody waiting.
   */
  catchUp(): void {
    if (this.isCatchingUp || this.rounds.every((round) => !round.isFought || round.matches.length)) return;
    this.isCatchingUp = true;
    this.world.after(1, () => {
      this.isCatchingUp = false;
      if (!this.rounds.every((round) => !round.isFought || round.fightOn())) this.catchUp();
    });
  }

  /** The books know every round that anybody has asked for, also one that was over before this server began. */
  private enter(round: Round): void {
    if (round.record.isBooked || !round.matches.length) return;
    round.record.isBooked = true;
    for (const match of round.matches) enter(this.books, match);
  }
  private get matches(): Match[] {
    for (const round of this.decided) this.enter(round);
    return this.decided.flatMap((round) => round.matches);
  }

  /** The countries by what the season has brought them. */
  get standings(): Standing[] {
    const matches = this.matches;
    const scoreOf = (zone: Zone) =>
      matches.reduce((sum, { atk, def, winner, duels }) => {
        if (zone !== atk && zone !== def) return sum;
        const wins = duels.filter(({ won }) => won === (zone === atk)).length;
        return sum + wins + (zone === winner ? POINTS_WON : 0);
      }, 0);
    return this.zones
      .map((zone) => ({ zone, score: scoreOf(zone) }))
      .sort((a, b) => b.score - a.score)
      .map((one, k) => ({ rank: k + 1, ...one }));
  }

  /** What everybody has done this season, the most damage first. */
  get feats(): Feat[] {
    const all = new Map<number, Feat>();
    for (const match of this.matches) {
      for (const [pid, { champion, dmg, kill }] of match.feats()) {
        const { name, countryId } = champion;
        const feat = all.get(pid) ?? { pid, name, countryId, dmg: 0, mvp: 0, kill: 0 };
        feat.dmg += dmg;
        feat.kill += kill;
        feat.mvp += Number(match.mvp === pid);
        all.set(pid, feat);
      }
    }
    return [...all.values()].sort((a, b) => b.dmg - a.dmg);
  }

  private wait(): void {
    this.stop?.();
    this.stop = this.world.after(this.phase.endsAt - this.now, () => {
      this.passTime();
      this.wait();
    });
  }
}

const firstSeasonOf = (zones: readonly Zone[]): number => seasonOf(Math.min(...zones.map(({ opensAt }) => opensAt)));
const roundsUntil = ({ round }: Phase, known: RoundRecord[] = []): RoundRecord[] =>
  Array.from({ length: round }, (_, k) => known[k] ?? { players: new Map(), others: new Map(), isBooked: false });

const records = slice('war', (_world: World) => new Map<number, WarRecord>());
const wars = transient((_world: World) => new Map<number, War>());

/** The war that a game server's people fight in; nothing, until there are four countries for one. */
export function warOf({ world, region, around }: Zone): War | undefined {
  if (around.length < COUNTRIES_OF_REGION || !around.every(({ open }) => open)) return undefined;
  if (!records(world).has(region)) records(world).set(region, War.beginning(world, around));
  let war = wars(world).get(region);
  if (!war) wars(world).set(region, (war = new War(world, around, () => records(world).get(region)!)));
  return war;
}

/** The server has begun again: a war that goes on waits for its next stage. */
export function resumeWar(zone: Zone): void {
  if (records(zone.world).has(zone.region)) warOf(zone);
}

/** The war for a player to whom it is open; nothing where there aren't four countries yet. */
export function warFor(player: Player): War | undefined {
  requireOpen(player, Functions.countryWar);
  const war = warOf(player.zone);
  war?.catchUp();
  return war;
}

/** A request for players to whom the war is open, in a country that takes part. */
export const warrior = <S extends Shape, Answer>(shape: S, run: (player: Player, war: War, body: Body<S>) => Answer) =>
  request(shape, (player, body) => {
    const war = warFor(player);
    if (!war) throw new Refusal(Codes.missing);
    return run(player, war, body);
  });
