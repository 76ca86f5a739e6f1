import {
  type BattleRecord,
  type Camp,
  type HitInfo,
  Hits,
  type MarkInfo,
  Records,
  type ReleaseInfo,
  type RoundRecord,
} from '../../src/battle/records';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { tuned } from '../core/tables';
import { castOf, leaveMark, type Strike, skillOf, strikeOf, strikeTarget, targetsOf } from './strike';
import { type Caster, type Side, Team } from './team';
import { FULL_FURY, type Unit } from './unit';

// The rules of a fight. Every fighter acts once a turn, and a round shows three of these actions. All chance comes from
// one source, so the same seed gives the same fight everywhere.

/** Most rounds for each wave of foes. After these, the defender has won. */
const MOST_ROUNDS = 90;
const PER_ROUND = 3;
const BLOW_FURY = 25;
/** Energy that both lords get in each round. */
const ENERGY_PER_ROUND = 4;

/** Milliseconds that a round plays at least. */
const ROUND_TIME = 1000;
/** Milliseconds from one blow of a round to the next. */
const BLOW_INTERVAL = 300;

const wait = (): RoundRecord => ({ type: Records.round });

/**
 * Factor of all damage in fights that would take too long without it: between players, and those that are repeated
 * every day.
 */
const BRISK_FACTOR = 1.4;

/** The first number of a foe. The numbers of each further wave begin a hundred higher. */
const FIRST_FOE = 100;

/** About how many seconds a round takes. For marks whose time the client shows in seconds. */
const SECONDS_PER_ROUND = 1.3;

export class Fight {
  readonly own: Team;
  /** The wave of foes that is fighting. */
  foes: Team;
  /** Milliseconds that all rounds have taken so far. */
  ms = 0;
  private waves: readonly Side[];
  private force: number;
  private readonly mostEnergy = tuned(Tuning.lordEnergy);
  private wave = 0;
  private rounds = 0;
  /** Units that have yet to act in this turn. */
  private turn: Unit[] = [];
  private casts: { team: Team; beast: Caster }[] = [];
  private announces = false;
  private records = this.play();

  constructor(
    own: Side,
    foes: Side | readonly Side[],
    readonly random: () => number,
    isBrisk?: boolean,
  ) {
    this.waves = [foes].flat();
    this.force = (isBrisk ?? this.waves[0].roleid !== undefined) ? BRISK_FACTOR : 1;
    this.own = new Team(own, 0, 1);
    this.foes = new Team(this.waves[0], 1, FIRST_FOE);
  }

  /** Whether the attacker has won; undefined until that is decided. */
  get won(): boolean | undefined {
    const waves = this.waves.length;
    if (this.own.isBeaten) return false;
    if (this.foes.isBeaten && this.wave === waves - 1) return true;
    return this.rounds < MOST_ROUNDS * waves ? undefined : false;
  }

  /** How many waves are beaten. */
  get beaten(): number {
    return this.wave + Number(this.foes.isBeaten);
  }

  /** Share of all foes' health that is left. Waves that are still to come count as whole. */
  get left(): number {
    const waves = this.waves.length;
    return (this.foes.left + waves - 1 - this.wave) / waves;
  }

  /** The first records: a header, the entrance of all fighters, and a pause until they have run in. */
  opening(): BattleRecord[] {
    const { own, foes } = this;
    const time = MOST_ROUNDS * ROUND_TIME * this.waves.length;
    return [{ type: Records.header, time, atkInfo: own.info, defInfo: foes.info }, this.enter(), wait()];
  }

  /** The next record. Undefined when the fight is over. */
  round(): RoundRecord | undefined {
    const record = this.records.next().value;
    if (record) this.ms += lengthOf(record);
    return record;
  }

  /** Fights on to the end without showing it. Returns whether the attacker has won. */
  finish(): boolean {
    this.own.isAuto = true;
    while (this.round());
    return this.won!;
  }

  canPay(beast: Caster, team = this.own): boolean {
    return team.energy >= skillOf(beast).skill_fury!;
  }
  /** Whether a beast can't strike yet. Only one beast strikes at a time, and each one needs a pause. */
  isResting(beast: Caster, team = this.own): boolean {
    return this.casts.length > 0 || this.ms < (team.restsUntil.get(beast.id) ?? 0);
  }
  /** Lets a beast strike for its lord. This gets a record of its own before the next round. */
  cast(beast: Caster, team = this.own): void {
    const { skill_fury, skill_cd } = skillOf(beast);
    team.energy -= skill_fury!;
    team.casts++;
    team.restsUntil.set(beast.id, this.ms + skill_cd!);
    this.casts.push({ team, beast });
  }

  private *play(): Generator<RoundRecord, undefined> {
    while (this.won === undefined) {
      const cast = this.nextCast();
      if (cast) yield this.beastStrikes(cast.team, cast.beast);
      else if (this.foes.isBeaten) yield this.nextWave();
      else {
        yield this.strikes();
        continue;
      }
      // The client needs these two rounds to show a lord's beast, or to let a new wave come in.
      yield wait();
      yield wait();
    }
  }

  private nextCast() {
    const teams = [this.own, this.foes];
    if (!teams.every(({ standing }) => standing.length)) return;
    for (const team of teams) {
      const beasts = team.beasts.filter((beast) => beast !== undefined);
      const next = beasts[team.casts % beasts.length];
      if (team.isAuto && next && this.canPay(next, team) && !this.isResting(next, team)) this.cast(next, team);
    }
    return this.casts.shift();
  }

  private enter(): RoundRecord {
    const fighters = [this.own, this.foes].flatMap((team) => team.standing.map((unit) => team.infoOf(unit)));
    return { type: Records.round, addFighters: fighters, mainFury: [this.own.energy, this.foes.energy] };
  }

  /** Begins the next wave. The heroes keep health and fury, but lose their marks. */
  private nextWave(): RoundRecord {
    this.foes = new Team(this.waves[++this.wave], 1, FIRST_FOE * (this.wave + 1));
    this.turn = [];
    for (const unit of this.own.field) assign(unit, { marks: [] });
    return this.enter();
  }

  private strikes(): RoundRecord {
    const { own, foes } = this;
    const teams = [own, foes];
    this.rounds++;
    const addFighters = teams.flatMap((team) => team.refill().map((unit) => team.infoOf(unit)));
    this.announces = false;
    const buffStates = this.turn.some(({ hp }) => hp) ? [] : this.beginTurn();

    const releases: ReleaseInfo[] = [];
    while (releases.length < PER_ROUND && !this.announces && this.turn.length) {
      // A wave that has just come can't be reached in the same round.
      if (!own.standing.length || !foes.standing.length) break;
      const unit = this.turn.shift()!;
      const release = unit.hp ? this.act(unit) : undefined;
      if (release) releases.push(release);
    }
    // The client waits as long before the first blow as between two of them.
    for (let k = 0; k < releases.length; k++) releases[k].time = ROUND_TIME - BLOW_INTERVAL * (releases.length - k);
    for (const team of teams) {
      team.settle();
      team.energy = Math.min(this.mostEnergy, team.energy + ENERGY_PER_ROUND);
    }
    // After the last round nobody can give orders any more.
    const record: RoundRecord = { type: Records.round, valid: this.won === undefined };
    if (addFighters.length) record.addFighters = addFighters;
    if (releases.length) record.skillReleases = releases;
    if (buffStates.length) record.buffStates = buffStates;
    record.mainFury = [own.energy, foes.energy];
    return record;
  }

  /**
   * Puts all fighters in order: one of each side in turn, and chance decides which of the two is first. Returns the
   * hits that marks have made by themselves.
   */
  private beginTurn(): HitInfo[] {
    const [own, foes] = [this.own, this.foes].map(({ standing }) => standing);
    this.turn = [];
    for (let k = 0; k < own.length || k < foes.length; k++)
      for (const side of this.random() < 0.5 ? [own, foes] : [foes, own]) if (k < side.length) this.turn.push(side[k]);
    const hits: HitInfo[] = [];
    for (const unit of this.turn) {
      for (const { tick, buff, by } of unit.marks) {
        if (!tick || !unit.hp) continue;
        const change = unit.change(tick);
        if (by) by[tick > 0 ? 'healed' : 'dealt'] += Math.abs(change);
        const { fid, hp: curHp } = unit;
        hits.push({ fid, releaseFid: by?.fid ?? 0, hurt: tick, curHp, type: buff.hit ?? Hits.plain });
      }
    }
    return hits;
  }

  /** The unit strikes, unless a mark holds it back. */
  private act(unit: Unit): ReleaseInfo | undefined {
    const { marks, fid, camp } = unit;
    let release: ReleaseInfo | undefined;
    if (!marks.some(({ buff }) => buff.holds)) {
      const isGreat = unit.fury >= FULL_FURY;
      const skill = isGreat ? unit.great : unit.plain;
      const curFury = isGreat ? 0 : Math.min(FULL_FURY, unit.fury + BLOW_FURY);
      unit.fury = curFury;
      this.announces = isGreat;
      const { skillResults, buffEffects } = this.land(strikeOf(unit, skill), camp);
      release = { fid, skillId: skill.id!, camp, time: 0, curFury, skillResults };
      if (buffEffects) release.buffEffects = buffEffects;
    }
    unit.wear(marks);
    return release;
  }

  private beastStrikes(team: Team, beast: Caster): RoundRecord {
    const landed = this.land(castOf(beast, team.average), team.camp);
    return {
      type: Records.round,
      mainSkill: { skillId: beast.id, camp: team.camp, time: ROUND_TIME, ...landed },
      mainFury: [this.own.energy, this.foes.energy],
    };
  }

  private land(strike: Strike, camp: Camp): Pick<ReleaseInfo, 'skillResults' | 'buffEffects'> {
    const { random } = this;
    const sides = [this.own, this.foes].map(({ standing }) => standing);
    const targets = targetsOf(strike, sides[camp], sides[1 - camp], random);
    const skillResults = targets.map((target) => strikeTarget(strike, target, random, this.force));
    const bearers = leaveMark(strike, skillResults, targets, random);
    if (!bearers.length) return { skillResults };
    const { buff, turns } = strike.leaves!;
    const seconds = Math.round(Math.ceil((sides[0].length + sides[1].length) / PER_ROUND) * turns * SECONDS_PER_ROUND);
    const buffEffects = bearers.map(({ fid }): MarkInfo => ({ buffId: buff.id!, fid, round: seconds }));
    return { skillResults, buffEffects };
  }
}

/**
 * How many milliseconds the client plays a record. It waits from one strike to the next, and for a whole round after
 * the last.
 */
export function lengthOf({ mainSkill, skillReleases = [] }: RoundRecord): number {
  const skills = mainSkill ? [mainSkill] : skillReleases;
  let length = ROUND_TIME;
  for (let k = 0; k < skills.length; k++) {
    const gap = Math.max(1, (skills[k + 1]?.time ?? ROUND_TIME) - Math.max(1, skills[k].time));
    // As much time passes before the first strike as after it. If the second strike has the same moment, none passes.
    if (k === 0 && gap > 1) length += gap;
    if (k < skills.length - 1) length += gap;
  }
  return length;
}
