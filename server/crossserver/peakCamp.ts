import { MAIN, type Values } from '../../src/config/growth';
import { LAST_FRONT } from '../../src/player/lineUp/rules';
import { sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import type { Player } from '../core/player';
import { peers } from '../people/lineUps';
import { battleValues, type Hero } from '../player/heroes';
import { fightingOf } from '../player/strength';

/** Places of the first five heroes. The one who can bear most stands in front. */
const PLACES = [2, 1, 3, 5, 6];

/** Factor of the values of the computer's heroes: for players with the lowest score, and for those with the highest. */
const [WEAKEST, STRONGEST] = [0.9, 1.1];
type Shares = Record<(typeof MAIN)[number], number>;
const sharesOf = (share: (key: keyof Shares) => number) =>
  Object.fromEntries(MAIN.map((key) => [key, share(key)])) as Shares;

/** One of the two sides in a match, with its bans and picks so far. */
export class Camp {
  readonly picked: Hero[] = [];
  readonly banned: Hero[] = [];
  /** The heroes of the last step. */
  last: Hero[] = [];
  /** The heroes whom the player has chosen in the present step. */
  chosen: Hero[] = [];
  stage = 1;
  places = new Map<Hero, number>();

  constructor(
    readonly who: Player,
    readonly pool: Hero[],
    /** Factors of the heroes' values in this fight. */
    readonly shares: Shares,
    /** Set if the computer plays. `model` is whose heroes it uses, and `skill` from 0 to 1 is how well it chooses. */
    readonly computer?: { model: Player; skill: number },
  ) {}

  /** Whether the match has to wait for this player. The computer, and players who have left, aren't waited for. */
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

  get side(): Side {
    const places = [...this.places];
    const heroes = Array.from({ length: LAST_FRONT }, (_, k) => places.find(([, place]) => place === k + 1)?.[0]);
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

/** Prepares a match against the computer. With `height`, from 0 to 1, its heroes and its choices get better. */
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

/**
 * Prepares a match between two players. Their heroes get the same values in all, so the better choice wins, not the
 * longer time of playing.
 */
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
