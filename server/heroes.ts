import type { RowOf } from '../src/config/loading/table';
import type { UnitVo } from '../src/config/tables/UnitVo';
import { type Feature, slice } from './feature';
import { tellTotal } from './goods';
import type { Player } from './player';
import { rows } from './tables';

/** Push that adds heroes to the client's roster, or replaces them there. */
const HEROES = 6002;

/** What is a player's own about a hero; the rest is the hero's row. */
export interface Hero {
  id: number;
  heroId: number;
  /** 0 outside the line-up, 1 to 7 in front, 8 to 11 in reserve. */
  teamPos: number;
  level: number;
}

const heroRows = rows<RowOf<typeof UnitVo>>('hero_list');

/** The roster, by the heroes' own ids. */
export const heroes = slice(() => new Map<number, Hero>());

export function addHero(player: Player, heroId: number, teamPos = 0): Hero {
  const hero = { id: player.world.nextId(), heroId, teamPos, level: 1 };
  heroes(player).set(hero.id, hero);
  tellHero(player, hero);
  return hero;
}

export const tellHero = (player: Player, hero: Hero): void => player.tell(HEROES, hero);

export function removeHero(player: Player, { id, heroId }: Hero): void {
  heroes(player).delete(id);
  tellTotal(player, { type: 'hero', pid: id, itemId: heroId, number: 0 });
}

/** Who goes with the lead figure from the first day. */
const companions = [1001, 1004];

export const heroesFeature: Feature = {
  newRole(player) {
    for (const [k, heroId] of [player.roleid, ...companions].entries()) addHero(player, heroId, k + 1);
  },
  goods: {
    hero: {
      exists: (heroId) => heroRows.find(heroId) !== undefined,
      // A price in heroes names which ones: their own requests take them.
      held: () => 0,
      add(player, heroId, count) {
        for (let k = 0; k < count; k++) addHero(player, heroId);
      },
    },
  },
  entered: (player) => player.push(HEROES, [...heroes(player).values()]),
};
