import { type BattleRecord, Ends, Records } from '../../src/battle/records';
import type { FristZhdppEvent1, FristZhdppEvent2 } from '../../src/crossserver/peak/FristZhdEvents';
import { FIGHT, LINING_UP, steps } from '../../src/crossserver/peak/rules';
import { SECOND } from '../../src/engine/units';
import { LAST_FRONT } from '../../src/player/lineUp/rules';
import { fightOut } from '../battle/battles';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import type { World } from '../core/world';
import type { Hero } from '../player/heroes';
import type { Camp } from './peakCamp';

// A match of the peak battles. In each step, both sides ban heroes of the other or pick their own, at the same time.
// Then they place their heroes, and fight.

/** Pushes: the player's own progress, which comes first, and that of the whole match. */
const OWN: Push<FristZhdppEvent1> = 7028;
const WHOLE: Push<FristZhdppEvent2> = 7045;

const timeOf = (stage: number): number => (stage === LINING_UP ? 45 + 4.2 : stage === 1 ? 30 + 5.4 : 30 + 6.2) * SECOND;
/** The computer chooses after a time between these two, in milliseconds. */
const ANSWER_TIMES = [1000, 3000] as const;

const kinds = (heroes: Hero[]): number[] => heroes.map(({ heroId }) => heroId);
const ids = (heroes: Hero[]): number[] => heroes.map(({ id }) => id);

export class PeakMatch {
  /** The records of the fight, with the first player as attacker. Undefined before the fight. */
  private reports?: BattleRecord[];
  private stage = 1;
  private endTime = 0;
  private stopClock?: () => void;
  private readonly world: World;

  constructor(
    readonly camps: readonly Camp[],
    readonly settle: (player: Player, rival: Player, won: boolean) => void,
  ) {
    this.world = camps[0].who.world;
    this.open(1);
  }

  get isOver(): boolean {
    return this.stage === FIGHT;
  }

  /** The records of the fight. The last one says whether this player has won. */
  reportsFor(player: Player): BattleRecord[] | undefined {
    if (player === this.camps[0].who) return this.reports;
    return this.reports?.map((record) =>
      record.type === Records.end ? { ...record, result: record.result === Ends.won ? Ends.lost : Ends.won } : record,
    );
  }

  sendTo(player: Player): void {
    const camp = this.campOf(player);
    const rival = this.rivalOf(camp);
    player.push(OWN, {
      matchPeakInfo: {
        name: rival.who.name,
        pictureId: rival.who.pictureId,
        heros: kinds(rival.pool),
        battleHeros: kinds(rival.picked),
        foriHeros: kinds(rival.banned),
        stageHeros: kinds(rival.last),
      },
      heros: ids(camp.pool),
      battleHeros: ids(camp.picked),
      foriHeros: ids(camp.banned),
      stageHeros: kinds(camp.last),
      stage: camp.stage,
      endTime: this.endTime,
    });
    player.push(WHOLE, { ensembleStage: this.stage });
  }

  /** Chooses heroes for the present step. `wanted` are kinds of heroes if the step bans, and ids if it picks. */
  choose(player: Player, wanted: readonly number[]): void {
    const camp = this.campOf(player);
    const step = steps[this.stage - 1];
    if (!step || this.hasActed(camp)) throw new Refusal(Codes.missing);
    const from = step.bans ? this.rivalOf(camp) : camp;
    const chosen = from.free.filter(({ id, heroId }) => wanted.includes(step.bans ? heroId : id));
    if (chosen.length !== wanted.length) throw new Refusal(Codes.missing);
    if (chosen.length !== step.count) throw new Refusal(Codes.fewChosen);
    camp.chosen = chosen;
    this.act(camp, () => this.endStep());
  }

  /** The places of the player's heroes, by their ids. */
  placesOf(player: Player): Record<number, number> {
    return Object.fromEntries([...this.campOf(player).places].map(([{ id }, place]) => [id, place]));
  }

  /** Moves a hero to a place. A hero who stands there takes the old place. */
  move(player: Player, heroId: number, to: number): void {
    const camp = this.campOf(player);
    const { picked, places } = camp;
    const hero = picked.find(({ id }) => id === heroId);
    if (!hero || to < 1 || to > LAST_FRONT || this.stage !== LINING_UP || this.hasActed(camp)) {
      throw new Refusal(Codes.missing);
    }
    const other = picked.find((one) => places.get(one) === to);
    if (other) places.set(other, places.get(hero)!);
    places.set(hero, to);
  }

  /** The player has finished placing the heroes. */
  ready(player: Player): void {
    const camp = this.campOf(player);
    if (this.stage !== LINING_UP || this.hasActed(camp)) throw new Refusal(Codes.missing);
    this.act(camp, () => this.fight());
  }

  private campOf(player: Player): Camp {
    return this.camps.find(({ who }) => who === player)!;
  }
  private rivalOf(own: Camp): Camp {
    return this.camps.find((camp) => camp !== own)!;
  }
  private hasActed({ stage }: Camp): boolean {
    return stage !== this.stage;
  }
  private sendToAll(): void {
    for (const { who } of this.camps) this.sendTo(who);
  }

  /** Ends the present stage for a player. The match goes on when both sides have ended it. */
  private act(camp: Camp, then: () => void): void {
    camp.stage++;
    this.sendTo(camp.who);
    const rival = this.rivalOf(camp);
    if (!rival.isAwaited) this.wait(this.world.between(...ANSWER_TIMES), then);
    else if (this.hasActed(rival)) this.wait(0, then);
  }

  private open(stage: number): void {
    this.stage = stage;
    for (const camp of this.camps) camp.stage = stage;
    this.endTime = this.world.now() + timeOf(stage);
    // Players who don't choose in time get their strongest heroes. Those who don't place them keep the order of the
    // picks.
    this.wait(timeOf(stage), () => (stage === LINING_UP ? this.fight() : this.endStep()));
    this.sendToAll();
  }

  private wait(ms: number, then: () => void): void {
    this.stopClock?.();
    this.stopClock = this.world.after(ms, then);
  }

  private endStep(): void {
    const { bans, count } = steps[this.stage - 1];
    const choices = this.camps.map((camp) => this.choiceOf(camp, bans ? this.rivalOf(camp) : camp, count));
    for (const [k, heroes] of (bans ? choices.reverse() : choices).entries()) {
      const camp = this.camps[k];
      camp.last = heroes;
      camp.chosen = [];
      camp[bans ? 'banned' : 'picked'].push(...heroes);
      if (this.stage === steps.length) camp.lineUp();
    }
    this.open(this.stage + 1);
  }

  private choiceOf({ chosen, computer }: Camp, from: Camp, count: number): Hero[] {
    if (chosen.length) return chosen;
    const rest = from.strongest(from.free);
    return Array.from({ length: count }, () => {
      const knows = !computer || this.world.random() < computer.skill;
      return rest.splice(knows ? 0 : this.world.between(0, rest.length - 1), 1)[0];
    });
  }

  /** Fights, and counts the result at once, even if nobody watches. */
  private fight(): void {
    const [own, rival] = this.camps;
    const { won, reports } = fightOut(own.side, rival.side, this.world.between(0, 2 ** 32 - 1));
    this.reports = reports;
    this.stopClock?.();
    this.stage = own.stage = rival.stage = FIGHT;
    this.settle(own.who, rival.who, won);
    if (!rival.computer) this.settle(rival.who, own.who, !won);
    this.sendToAll();
  }
}
