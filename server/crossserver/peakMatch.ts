import type { BattleRecord } from '../../src/battle/records';
import type { FristZhdppEvent1, FristZhdppEvent2 } from '../../src/crossserver/peak/FristZhdEvents';
import { FIGHT, LINING_UP, steps } from '../../src/crossserver/peak/records';
import { SECOND } from '../../src/engine/units';
import { fightOut } from '../battle/battles';
import { sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { peers } from '../people/lineUps';
import { battleValues, type Hero } from '../player/heroes';
import { fightingOf, type Values } from '../player/strength';

// A match: two players ban each other's heroes and pick their own by turns, both at the same time; then they line up, and
// fight. Each push tells the own progress first, then that of the whole match.

/** Pushes. */
const OWN: Push<FristZhdppEvent1> = 7028;
const WHOLE: Push<FristZhdppEvent2> = 7045;

const Refusals = { tooFew: 100262 } as const;

const timeOf = (stage: number): number => (stage === LINING_UP ? 45 + 4.2 : stage === 1 ? 30 + 5.4 : 30 + 6.2) * SECOND;
/** Until the other side has made up its mind, too. */
const ANSWER = [1000, 3000] as const;

/** The first five places that heroes take, who bears most in front. */
const PLACES = [2, 1, 3, 5, 6];
const LAST_PLACE = 7;

/** What the heroes of the other side have of the player's values: at the foot of the mountain, and at the top. */
const [WEAKEST, STRONGEST] = [0.9, 1.1];
const FOUGHT_WITH = ['att', 'def', 'm_def', 'hp'];

interface Camp {
  pool: Hero[];
  picked: Hero[];
  banned: Hero[];
  /** Who was banned or picked in the last step. */
  last: Hero[];
}
const camp = (pool: Hero[]): Camp => ({ pool, picked: [], banned: [], last: [] });
const kinds = (heroes: Hero[]): number[] => heroes.map(({ heroId }) => heroId);
const ids = (heroes: Hero[]): number[] => heroes.map(({ id }) => id);
const free = ({ pool, picked, banned }: Camp): Hero[] =>
  pool.filter((hero) => !picked.includes(hero) && !banned.includes(hero));

export class PeakMatch {
  /** The fight, once it was fought. */
  reports?: BattleRecord[];
  #stage = 1;
  #ownStage = 1;
  #endTime = 0;
  readonly #own: Camp;
  readonly #others: Camp;
  /** What the player has chosen in this step. */
  #chosen: Hero[] = [];
  /** Where the player's heroes stand. */
  #places = new Map<Hero, number>();
  #stopClock?: () => void;

  /** `height` is how far up the mountain they meet, from 0 to 1. */
  constructor(
    readonly player: Player,
    readonly rival: Player,
    pool: Hero[],
    readonly height: number,
    readonly settle: (won: boolean) => void,
  ) {
    this.#own = camp(pool);
    this.#others = camp(peers(pool, player.world.random));
    this.#open(1);
  }

  get isOver(): boolean {
    return this.#stage === FIGHT;
  }

  tell(): void {
    const { player, rival } = this;
    const [own, others] = [this.#own, this.#others];
    player.push(OWN, {
      matchPeakInfo: {
        name: rival.name,
        pictureId: rival.pictureId,
        heros: kinds(others.pool),
        battleHeros: kinds(others.picked),
        foriHeros: kinds(others.banned),
        stageHeros: kinds(others.last),
      },
      heros: ids(own.pool),
      battleHeros: ids(own.picked),
      foriHeros: ids(own.banned),
      stageHeros: kinds(own.last),
      stage: this.#ownStage,
      endTime: this.#endTime,
    });
    player.push(WHOLE, { ensembleStage: this.#stage });
  }

  /** Heroes of the other side by their kind in steps that ban, own ones by their id in the others. */
  choose(wanted: readonly number[]): void {
    const step = steps[this.#stage - 1];
    if (!step || this.#hasActed) throw new Refusal(Codes.missing);
    const from = free(step.bans ? this.#others : this.#own);
    const chosen = from.filter(({ id, heroId }) => wanted.includes(step.bans ? heroId : id));
    if (chosen.length !== wanted.length) throw new Refusal(Codes.missing);
    if (chosen.length !== step.count) throw new Refusal(Refusals.tooFew);
    this.#chosen = chosen;
    this.#act(() => this.#endStep());
  }

  /** Where the player's heroes stand, by their ids. */
  get places(): Record<number, number> {
    return Object.fromEntries([...this.#places].map(([{ id }, place]) => [id, place]));
  }

  /** Whoever stands there already changes places with the hero. */
  move(heroId: number, to: number): void {
    const hero = this.#own.picked.find(({ id }) => id === heroId);
    if (!hero || to < 1 || to > LAST_PLACE || this.#stage !== LINING_UP || this.#hasActed) {
      throw new Refusal(Codes.missing);
    }
    const other = this.#own.picked.find((one) => this.#places.get(one) === to);
    if (other) this.#places.set(other, this.#places.get(hero)!);
    this.#places.set(hero, to);
  }

  /** The player's heroes stand as they should. */
  ready(): void {
    if (this.#stage !== LINING_UP || this.#hasActed) throw new Refusal(Codes.missing);
    this.#act(() => this.#fight());
  }

  get #hasActed(): boolean {
    return this.#ownStage !== this.#stage;
  }

  /** The player is done with the present stage; the other side soon will be. */
  #act(then: () => void): void {
    this.#ownStage++;
    this.tell();
    this.#wait(this.player.world.between(...ANSWER), then);
  }

  #open(stage: number): void {
    const { world } = this.player;
    this.#stage = this.#ownStage = stage;
    this.#endTime = world.now() + timeOf(stage);
    // Who is late gets the strongest, and stands as the heroes came.
    this.#wait(timeOf(stage), () => (stage === LINING_UP ? this.#fight() : this.#endStep()));
    this.tell();
  }

  #wait(ms: number, then: () => void): void {
    this.#stopClock?.();
    this.#stopClock = this.player.world.after(ms, then);
  }

  #endStep(): void {
    const [own, others] = [this.#own, this.#others];
    const { bans, count } = steps[this.#stage - 1];
    const byPlayer = this.#chosen.length ? this.#chosen : this.#strongest(free(bans ? others : own)).slice(0, count);
    const byRival = this.#choiceOf(free(bans ? own : others), count);
    this.#chosen = [];
    [own.last, others.last] = bans ? [byRival, byPlayer] : [byPlayer, byRival];
    for (const side of [own, others]) side[bans ? 'banned' : 'picked'].push(...side.last);
    if (this.#stage === steps.length) this.#places = this.#lineUp(own.picked);
    this.#open(this.#stage + 1);
  }

  /** The higher they meet, the better the other side knows whom to choose. */
  #choiceOf(heroes: Hero[], count: number): Hero[] {
    const { world } = this.player;
    const rest = this.#strongest(heroes);
    return Array.from({ length: count }, () => {
      const knows = world.random() < this.height;
      return rest.splice(knows ? 0 : world.between(0, rest.length - 1), 1)[0];
    });
  }

  #values(hero: Hero): Values {
    return battleValues(this.player, hero);
  }
  #strongest(heroes: Hero[]): Hero[] {
    const power = new Map(heroes.map((hero) => [hero, fightingOf(this.#values(hero))]));
    return heroes.toSorted((a, b) => power.get(b)! - power.get(a)!);
  }

  #lineUp(heroes: Hero[]): Map<Hero, number> {
    const health = new Map(heroes.map((hero) => [hero, this.#values(hero).hp]));
    const order = heroes.toSorted((a, b) => health.get(b)! - health.get(a)!);
    return new Map(order.map((hero, k) => [hero, PLACES[k]]));
  }

  /** It counts now, whether the player looks on or not. */
  #fight(): void {
    const { player, rival, height } = this;
    const { world } = player;
    const own = this.#side(this.#places);
    const others = this.#side(this.#lineUp(this.#others.picked));
    const share = WEAKEST + (STRONGEST - WEAKEST) * height;
    for (const { values } of others.fighters) for (const key of FOUGHT_WITH) values[key] *= share;
    const { pid: roleid, name, level, pictureId } = rival;
    const fight = fightOut(own, { ...others, roleid, name, level, pictureId }, world.between(0, 2 ** 32 - 1));
    this.reports = fight.reports;
    this.#stopClock?.();
    this.#stage = this.#ownStage = FIGHT;
    this.settle(fight.won);
    this.tell();
  }

  #side(places: Map<Hero, number>): Side {
    const heroes = [...places];
    return sideOf(
      this.player,
      Array.from({ length: LAST_PLACE }, (_, k) => heroes.find(([, place]) => place === k + 1)?.[0]),
    );
  }
}
