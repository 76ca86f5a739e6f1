import { Functions } from '../../src/config/functions';
import { WarStages } from '../../src/country/war/rules';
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
import { sendWar } from './warNews';
import { type Books, booksBefore, enterMatch } from './warPast';
import { payRound } from './warPay';

// The war between the four countries of a region. A round has two matches, and in a season every country meets every
// other one.

const COUNTRIES_OF_REGION = 4;
/** Attacker and defender of each match, by round. The numbers are the places of the countries in their region. */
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

/** How many people fight for a country. Neighbours fill the places that players leave free. */
const FIGHTERS_OF_COUNTRY = 16;
/** This share of the neighbours signs up at once. The others follow one by one. */
const EAGER_PART = 0.4;
const LAST_NUMBER = 999;
/** Points of a country for a won match. Each duel that its people win is one more point. */
const POINTS_WON = 100;

/** Somebody who has signed up. `seqNum` is the starting number: people fight in its order. */
interface Entry {
  pid: number;
  seqNum: number;
}

/** What is saved of a round, by country. */
interface RoundRecord {
  players: Map<number, Entry[]>;
  others: Map<number, Entry[]>;
  isBooked: boolean;
}
/** What is saved of a war. */
interface WarRecord {
  ahead: number;
  phase: Phase;
  startedAt: number;
  books: Books;
  rounds: RoundRecord[];
  /** How many likes each member of the hall of fame has got, by pid. */
  likes: Map<number, number>;
}

/**
 * Matches by round, saved with the country that attacks. They have a slice of their own, as they are long and never
 * change.
 */
const savedMatches = slice('war.matches', (_zone: Zone) => new Map<number, { season: number; match: MatchRecord }>());

/** An evening of the war, with the people who have signed up and with its matches. */
export class Round {
  private ended: readonly Match[] = [];
  /** Matches that are being fought, by their attackers. */
  private readonly fights = new Map<Zone, ReturnType<typeof fightMatch>>();
  /** Power of the strongest player. */
  private best?: number;

  constructor(
    readonly war: War,
    readonly number: number,
    readonly record: RoundRecord,
  ) {}

  /** The people who fight for a country. Until the end of the sign-up, those who have signed up so far. */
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

  /** A starting number that nobody has in that country. */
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

  /**
   * Both matches of the round, once their time has come. Those of earlier evenings that no player has seen are only
   * fought when somebody asks for them. Players may still have to wait until they can see the results.
   */
  get matches(): readonly Match[] {
    if (!this.ended.length && this.isFought) {
      while (!this.fightOn());
      this.ended = this.pairs.map(([atk, def]) => new Match(atk, def, this.recordOf(atk)!));
    }
    return this.ended;
  }
  private recordOf(atk: Zone): MatchRecord | undefined {
    const known = savedMatches(atk).get(this.number);
    return known?.season === this.war.phase.season ? known.match : undefined;
  }

  /** Fights the next step of the round's matches. Returns true when all are over. */
  fightOn(): boolean {
    return this.pairs.every(([atk, def]) => !!this.recordOf(atk) || this.fightOut(atk, def));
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
    savedMatches(atk).set(this.number, { season: phase.season, match });
    return true;
  }

  /** The share of the neighbours who have signed up by now. */
  private get gathered(): number {
    const { phase, now, startedAt } = this.war;
    if (this.number !== phase.round || phase.stage !== WarStages.signUp) return 1;
    return EAGER_PART + (1 - EAGER_PART) * ((now - startedAt) / (phase.endsAt - startedAt));
  }

  /** The neighbours who fight for a country. They are about as strong as the best player of the four countries. */
  private othersOf(zone: Zone): Entry[] {
    let entries = this.record.others.get(zone.id);
    if (!entries) {
      const { zones } = this.war;
      this.best ??= Math.max(1, ...zones.flatMap((zone) => [...zone.players.values()].map(powerOf)));
      // Even the youngest country must have neighbours of that power.
      const common = Math.min(...zones.map((zone) => neighbours(zone)[2 * FIGHTERS_OF_COUNTRY].power));
      const power = Math.min(common, this.best);
      this.record.others.set(zone.id, (entries = []));
      for (const { pid } of near(zone, power, FIGHTERS_OF_COUNTRY))
        entries.push({ pid, seqNum: this.freeNumber(zone) });
    }
    return entries;
  }
}

interface WarScore {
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

/** The war of four countries. It has a clock of its own, which testers can move forward. */
export class War {
  private readonly known: Round[] = [];
  private stop?: () => void;

  constructor(
    readonly world: World,
    readonly zones: readonly Zone[],
    /** Asks for the slice each time, so that changes are saved. */
    readonly held: () => WarRecord,
  ) {
    this.wait();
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
  /** When the present stage has begun. */
  get startedAt(): number {
    return this.record.startedAt;
  }
  get rounds(): Round[] {
    return this.record.rounds.map((record, k) => {
      if (this.known[k]?.record !== record) this.known[k] = new Round(this, k + 1, record);
      return this.known[k];
    });
  }
  /** The results of all rounds that were ever fought. */
  get books(): Books {
    return this.record.books;
  }

  get now(): number {
    return this.world.now() + this.record.ahead;
  }
  /** Converts a time of the war's clock into one of the players' clocks. */
  toClock(time: number): number {
    return time - this.record.ahead;
  }
  /** The season in which the first of these countries opened. */
  get firstSeason(): number {
    return firstSeasonOf(this.zones);
  }
  /** The number of the season, from 1 on. */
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
  get decided(): Round[] {
    return this.phase.stage === WarStages.over ? this.rounds : this.rounds.slice(0, -1);
  }
  get players(): Player[] {
    return this.zones.flatMap((zone) =>
      [...zone.players.values()].filter((player) => isOpen(player, Functions.countryWar)),
    );
  }

  /** Goes on to the next time that this stage begins. */
  skipTo(stage: number): void {
    const { phase } = this;
    do {
      this.record.ahead += Math.max(0, this.phase.endsAt - this.now);
      this.passTime();
    } while (this.phase === phase || this.phase.stage !== stage);
    this.wait();
  }

  /** Ends the stages whose time is over. A stage of fights only ends when all of them are fought. */
  passTime(): void {
    while (this.phase.endsAt <= this.now && this.isReady()) {
      const last = this.phase;
      const isLongAgo = this.now - last.endsAt > WEEK;
      this.record.startedAt = last.endsAt;
      this.record.phase = phaseAt(last.endsAt);
      if (this.phase.season !== last.season) {
        this.record.rounds = [];
        // Whole seasons have passed without a player.
        if (isLongAgo) this.record.phase = phaseAt(this.now);
      }
      this.record.rounds = roundsUntil(this.phase, this.record.rounds);
      this.begin();
    }
  }

  /**
   * Goes on with the fights of the present stage. Returns true when there are none left. A server that has slept
   * through the stage fights all of them at once, as the next stage needs their results.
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
    for (const zone of this.zones) for (const player of zone.players.values()) sendWar(player, this);
  }

  /** Adds a round to the results, if that wasn't done yet. */
  private enter(round: Round): void {
    if (round.record.isBooked || !round.matches.length) return;
    round.record.isBooked = true;
    for (const match of round.matches) enterMatch(this.books, match);
  }
  private get matches(): Match[] {
    for (const round of this.decided) this.enter(round);
    return this.decided.flatMap((round) => round.matches);
  }

  /** The countries by their points of this season. */
  get standings(): WarScore[] {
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

  /** Damage and victories of everybody in this season, the most damage first. */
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

const savedWars = slice('war', (_world: World) => new Map<number, WarRecord>());
const wars = transient((_world: World) => new Map<number, War>());

/** The war in which the people of a game server fight. Undefined if its region doesn't have four countries yet. */
export function warOf({ world, region, around }: Zone): War | undefined {
  if (around.length < COUNTRIES_OF_REGION || !around.every(({ open }) => open)) return undefined;
  if (!savedWars(world).has(region)) savedWars(world).set(region, War.beginning(world, around));
  let war = wars(world).get(region);
  if (!war) wars(world).set(region, (war = new War(world, around, () => savedWars(world).get(region)!)));
  return war;
}

/** Goes on with a war after a restart of the server. */
export function resumeWar(zone: Zone): void {
  if (savedWars(zone.world).has(zone.region)) warOf(zone);
}

/** The war for a player. Refuses if it isn't open to them. Undefined if there aren't four countries yet. */
export function warFor(player: Player): War | undefined {
  requireOpen(player, Functions.countryWar);
  return warOf(player.zone);
}

/** A request for players to whom the war is open. Refuses others, and players whose country doesn't take part yet. */
export const warrior = <S extends Shape, Answer>(shape: S, run: (player: Player, war: War, body: Body<S>) => Answer) =>
  request(shape, (player, body) => {
    const war = warFor(player);
    if (!war) throw new Refusal(Codes.missing);
    return run(player, war, body);
  });
