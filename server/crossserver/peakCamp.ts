import { MAIN, type Values } from '../../src/config/growth';
import { sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import type { Player } from '../core/player';
import { peers } from '../people/lineUps';
import { battleValues, type Hero } from '../player/heroes';
import { fightingOf } from '../player/strength';

/** The first five places that heroes take, the one who can bear most in front. */
const PLACES = [2, 1, 3, 5, 6];
export const LAST_PLACE = 7;

/** What the heroes of the computer have of the player's values: at the foot of the mountain, and at the top. */
const [WEAKEST, STRONGEST] = [0.9, 1.1];
type Shares = Record<(typeof MAIN)[number], number>;
const sharesOf = (share: (key: keyof Shares) => number) =>
  Object.fromEntries(MAIN.map((key) => [key, share(key)])) as Shares;

/** One of the two in a match, with all that it has come to. */
export class Camp {
  readonly picked: Hero[] = [];
  readonly banned: Hero[] = [];
  /** Who was banned or picked in the last step. */
  last: Hero[] = [];
  /** The heroes whom the player has chosen in the present step. */
  chosen: Hero[] = [];
  stage = 1;
  /** Where the heroes stand. */
  places = new Map<Hero, number>();

  constructor(
    readonly who: Player,
    readonly pool: Hero[],
    /** Factors of the heroes' values in this fight. */
    readonly shares: Shares,
    /** Where the computer plays: whose heroes its own are like, and how well it chooses, from 0 to 1. */
    readonly computer?: { model: Player; skill: number },
  ) {}

  /** Whether the match still waits for this player, who may have left. */
  get isAwaited(): boolean {
    return !this.computer && this.who.link !== undefined;
  }

  get free(): Hero[] {
    return this.pool.filter((hero) => !this.picked.includes(hero) && !this.banned.includes(hero));
  }

  strongest(heroes: Hero[]): Hero[] {
    const power = new Map(heroes.map((hero) => [hero, fightingOf(this.values(hero))]));
    return heroes.toSorted((a, b) => power.get(b)! - power.get(a)!);
  }

  lineUp(): void {
    const health = new Map(this.picked.map((hero) => [hero, this.values(hero).hp]));
    const order = this.picked.toSorted((a, b) => health.get(b)! - health.get(a)!);
    this.places = new Map(order.map((hero, k) => [hero, PLACES[k]]));
  }

  /** The line-up that goes into the fight. */
  get side(): Side {
    const places = [...this.places];
    const heroes = Array.from({ length: LAST_PLACE }, (_, k) => places.find(([, place]) => place === k + 1)?.[0]);
    const side = sideOf(this.owner, heroes);
    for (const { values } of side.fighters) for (const key of MAIN) values[key] *= this.shares[key];
    const { pid: roleid, name, level, pictureId } = this.who;
    return { ...side, roleid, name, level, pictureId };
  }

  private get owner(): Player {
    return this.computer?.model ?? this.who;
  }
  private values(hero: Hero): Values {
    return battleValues(this.owner, hero);
  }
}

/** A match of a player against the computer. The higher they meet, the better are its heroes and its choices. */
export function againstComputer(player: Player, pool: Hero[], rival: Player, height: number): Camp[] {
  const share = WEAKEST + (STRONGEST - WEAKEST) * height;
  return [
    new Camp(
      player,
      pool,
      sharesOf(() => 1),
    ),
    new Camp(
      rival,
      peers(pool, player.world.random),
      sharesOf(() => share),
      { model: player, skill: height },
    ),
  ];
}

/** Two players. However long each has played, both pools have the same in all: it is the choice that decides. */
export function betweenPlayers(entrants: [player: Player, pool: Hero[]][]): Camp[] {
  const sums = entrants.map(([player, pool]) => {
    const all = pool.map((hero) => battleValues(player, hero));
    return sharesOf((key) => all.reduce((sum, values) => sum + values[key], 0));
  });
  return entrants.map(
    ([player, pool], k) =>
      new Camp(
        player,
        pool,
        sharesOf((key) => Math.max(...sums.map((sum) => sum[key])) / sums[k][key]),
      ),
  );
}
