import { Conditions } from '../../src/config/conditions';
import { VALUES, type ValueKey, type Values, valueNames } from '../../src/config/growth';
import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import type { HeroInfoEvent } from '../../src/player/hero/HeroEvents';
import { FIRST_COMPANIONS } from '../../src/player/hero/rules';
import type { StarConsumeVo } from '../../src/player/hero/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { countDeed } from '../core/deeds';
import { type Feature, slice } from '../core/feature';
import { grant, sendTotal } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tunedText } from '../core/tables';
import { formationsOf } from './formations';
import { wornBy } from './pieces';
import { fightingOf, valuesOf } from './strength';

/** Push that adds heroes to the client's roster, or replaces them there. */
const HEROES: Push<HeroInfoEvent> = 6002;

/** What differs between two heroes of one kind. The rest is in their row. */
export interface Hero {
  id: number;
  heroId: number;
  /** The place: 0 outside the line-up, 1 to 7 on the field, 8 to 11 in reserve. */
  teamPos: number;
  level: number;
  /** Number of advances. */
  stages: number;
  star: number;
  /** Points towards the next star. */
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

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
const starSteps = rows<Row<typeof StarConsumeVo>>('hero_star_consume', 'level');
export const heroRowOf = ({ heroId }: Pick<Hero, 'heroId'>) => heroRows.find(heroId)!;

/** Stones that were spent on a hero's stars, those towards the next one included. Each is one point. */
export const stonesIn = ({ star, starExp }: Hero): number =>
  starSteps.all.reduce((sum, { level = 0, blessing = 0 }) => sum + (level <= star ? blessing : 0), starExp);

const savedHeroes = slice('heroes.rosters', () => new Map<number, Hero>());
/** Kinds of heroes whom the player has ever had. */
export const heroesMet = slice('heroes.heroesMet', () => new Set<number>());

const FIRST_CITY_END = 40;
const road = rows<{ id: number; city_reward?: string }>('wf_battle').all.filter(({ id }) => id <= FIRST_CITY_END);
const gifts = rows<{ shop_id?: number; reward?: string }>('shop_list').all.filter(
  ({ shop_id }) => shop_id === Halls.firstDays,
);
const promises = [...road.map(({ city_reward }) => city_reward), ...gifts.map(({ reward }) => reward)].join();
const promised = new Set([...promises.matchAll(/\[hero:(\d+)/g)].map(([, id]) => Number(id)));
/**
 * Whether the hero is promised to all players and hasn't joined this player yet. Until then, neither draws nor the
 * tavern bring that hero.
 */
export const isAwaited = (player: Player, heroId: number): boolean =>
  promised.has(heroId) && !heroesMet(player).has(heroId);

/** The player's heroes, by their own ids. */
export function heroes(player: Player): Map<number, Hero> {
  player.dress();
  return savedHeroes(player);
}

/** The player's hero with that id. Refuses if there is none. */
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
  heroesMet(player).add(heroId);
  sendHero(player, hero);
  countDeed(player, 'heroes');
  return hero;
}

/** What features add to each hero of the line-up. It is the same for all of them and takes long to work out. */
export const sharedGains = (player: Player): Values[] =>
  player.world.features.flatMap(({ lineUpGains }) => (lineUpGains ? [lineUpGains(player)] : []));

/**
 * What a hero can do in a fight, with everything that features add. To ask for several heroes, get `sharedGains` once
 * and hand it in.
 */
export function battleValues(player: Player, hero: Hero, shared = hero.teamPos ? sharedGains(player) : []): Values {
  const values = valuesOf(hero, wornBy(player, hero.id), hero.teamPos ? formationsOf(player) : {});
  const gains = player.world.features.flatMap(({ heroGains }) => (heroGains ? [heroGains(player, hero)] : []));
  for (const gain of [...(hero.teamPos ? shared : []), ...gains])
    for (const key in gain) values[key] = (values[key] ?? 0) + Math.floor(gain[key]);
  return values;
}

/** What the client is told of a hero, the hero's values included. */
export const heroRecord = (player: Player, hero: Hero, shared?: Values[]) => ({
  ...hero,
  useStar: stonesIn(hero),
  ...toldValues(battleValues(player, hero, shared)),
});

/** A hero's values by the names that the client's records give them. */
export const toldValues = (values: Values) => ({
  ...(Object.fromEntries(VALUES.map((key) => [valueNames[key], values[key]])) as Record<ToldValue, number>),
  fighting: fightingOf(values),
});
type ToldValue = (typeof valueNames)[ValueKey];

const sendRecord = (player: Player, hero: Hero, shared?: Values[]): void =>
  player.pushLater(HEROES, heroRecord(player, hero, shared), hero.id);
/** Tells the client the new power of the line-up. Players who are away aren't told. */
const sendPower = (player: Player): void => void (player.link && countDeed(player, 'power', 0));

export function sendHero(player: Player, hero: Hero): void {
  sendRecord(player, hero);
  if (hero.teamPos) sendPower(player);
}

export const lineUp = (player: Player): Hero[] => [...heroes(player).values()].filter(({ teamPos }) => teamPos > 0);

/** Tells the client of everybody in the line-up, after a change that concerns all of them. */
export function sendLineUp(player: Player): void {
  const shared = sharedGains(player);
  for (const hero of lineUp(player)) sendRecord(player, hero, shared);
  sendPower(player);
}

export function lineUpPower(player: Player, known?: Values[]): number {
  // Asks for `lineUp` first, as this gives neighbours the things whose values `sharedGains` adds up.
  const all = lineUp(player);
  const shared = known ?? sharedGains(player);
  return all.reduce((sum, hero) => sum + fightingOf(battleValues(player, hero, shared)), 0);
}

export function removeHero(player: Player, hero: Hero): void {
  player.world.notify('heroGone', player, hero);
  heroes(player).delete(hero.id);
  sendTotal(player, { type: 'hero', pid: hero.id, itemId: hero.heroId, number: 0 });
}

export const heroesFeature = {
  newRole(player) {
    for (const [k, heroId] of [player.roleid, ...FIRST_COMPANIONS].entries()) addHero(player, heroId, k + 1);
    grant(player, tunedText(Tuning.welcomeGift));
  },
  reached: { [Conditions.heroes]: (player) => heroes(player).size },
  goods: {
    hero: {
      exists: (heroId) => heroRows.find(heroId) !== undefined,
      // Heroes can't be a price here: the request has to say which ones it takes.
      held: () => 0,
      isSingle: true,
      add(player, heroId, count) {
        for (let k = 0; k < count; k++) addHero(player, heroId);
      },
    },
  },
  entered(player) {
    const shared = sharedGains(player);
    player.push(
      HEROES,
      [...heroes(player).values()].map((hero) => heroRecord(player, hero, shared)),
    );
  },
} satisfies Feature;
