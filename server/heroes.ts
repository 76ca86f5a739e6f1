import type { RowOf } from '../src/config/loading/table';
import type { UnitVo } from '../src/config/tables/UnitVo';
import { takeOff, wornBy } from './equipment';
import { type Feature, slice } from './feature';
import { grant, tellTotal } from './goods';
import { arraysOf } from './lineUp';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { fightingOf, valuesOf } from './strength';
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
  /** Advances. */
  stages: number;
  star: number;
  /** Towards the next star. */
  starExp: number;
  /** How often each value was trained. */
  atkLtCnt: number;
  defLtCnt: number;
  mdefLtCnt: number;
  hpLtCnt: number;
  awakenLv: number;
  soarLv: number;
  /** The city that the hero guards, or 0. */
  defCity: number;
}

const heroRows = rows<RowOf<typeof UnitVo>>('hero_list');
export const rowOf = ({ heroId }: Hero) => heroRows.find(heroId)!;

/** The roster, by the heroes' own ids. */
export const heroes = slice(() => new Map<number, Hero>());

/** The player's hero of that id, or a refusal. */
export function heroOf(player: Player, id: number): Hero {
  const hero = heroes(player).get(id);
  if (!hero) throw new Refusal(Codes.missing);
  return hero;
}

export function addHero(player: Player, heroId: number, teamPos = 0): Hero {
  const trained = { stages: 0, star: 0, starExp: 0, atkLtCnt: 0, defLtCnt: 0, mdefLtCnt: 0, hpLtCnt: 0 };
  const id = player.world.nextId();
  const hero = { id, heroId, teamPos, level: 1, ...trained, awakenLv: 0, soarLv: 0, defCity: 0 };
  heroes(player).set(hero.id, hero);
  tellHero(player, hero);
  return hero;
}

/** What the client has of a hero: also what the hero can do now, by the names that its record gives them. */
export function recordOf(player: Player, hero: Hero) {
  const values = valuesOf(hero, wornBy(player, hero.id), hero.teamPos ? arraysOf(player) : {});
  return {
    ...hero,
    atk: values.att,
    def: values.def,
    mdef: values.m_def,
    hp: values.hp,
    hitRate: values.hit,
    missRate: values.miss,
    crtRate: values.crt,
    antiRate: values.ant,
    ampRate: values.att_add,
    drRate: values.att_res,
    skillAddRate: values.skill_add,
    skillResRate: values.skill_res,
    fury: values.fury_base,
    fighting: fightingOf(values),
  };
}

export const tellHero = (player: Player, hero: Hero): void => player.tell(HEROES, recordOf(player, hero), hero.id);

export const lineUp = (player: Player): Hero[] => [...heroes(player).values()].filter(({ teamPos }) => teamPos > 0);

export function removeHero(player: Player, hero: Hero): void {
  for (const piece of wornBy(player, hero.id)) takeOff(player, piece);
  heroes(player).delete(hero.id);
  tellTotal(player, { type: 'hero', pid: hero.id, itemId: hero.heroId, number: 0 });
}

/** Who goes with the lead figure from the first day. */
const companions = [1001, 1004];
/** For a draw or two, and a knapsack that has everything else for the opening. */
const LUGGAGE = '[copper:-1:5000];[hero_exp:-1:1000];[friendly:-1:200];[item:105:2];[item:117:1]';

export const heroesFeature: Feature = {
  newRole(player) {
    for (const [k, heroId] of [player.roleid, ...companions].entries()) addHero(player, heroId, k + 1);
    grant(player, LUGGAGE);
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
  entered: (player) =>
    player.push(
      HEROES,
      [...heroes(player).values()].map((hero) => recordOf(player, hero)),
    ),
};
