import { add, MAIN, type Values } from '../../../src/config/growth';
import type { MiJingEffVo } from '../../../src/modes/realm/tables';
import { LAST_FRONT, LAST_RESERVE, MOST_IN_FRONT } from '../../../src/player/lineUp/rules';
import { monsters, sideOf } from '../../battle/sides';
import type { Side } from '../../battle/team';
import type { Fighter, Unit } from '../../battle/unit';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import { battleValues, type Hero, heroes, heroOf, sharedGains } from '../../player/heroes';
import { freePlace, inFront, type Journey, type Spot } from './journey';

// The squad that fights in the realm. Heroes and monsters keep their wounds from fight to fight.

/** The place in the middle of the front, for the hero who fights alone. */
const LONE_PLACE = 2;
const blessings = rows<Row<typeof MiJingEffVo>>('secret_effect');

/** A hero's values with the player's blessings. */
function blessed({ blessings: blessingIds }: Journey, values: Values): Values {
  const sums: Values = {};
  for (const id of blessingIds) add(sums, blessings.find(id)!.effect);
  const raised = { ...values };
  for (const [key, value] of Object.entries(sums)) {
    const main = MAIN.find((one) => key === `${one}_percent`);
    if (main) raised[main] = Math.floor(raised[main] * (1 + value / 10000));
    else raised[key] = (raised[key] ?? 0) + value;
  }
  return raised;
}

const leftOf = ({ health }: Journey, hero: Hero, most: number): number => Math.ceil(most * (health.get(hero.id) ?? 1));

/** The client's list of all heroes, with their places in the squad and their health. */
export function squadRecord(player: Player, journey: Journey, squad: ReadonlyMap<number, number>) {
  const shared = sharedGains(player);
  const records = [...heroes(player).values()].map((hero) => {
    const { hp: maxHp } = blessed(journey, battleValues(player, hero, shared));
    return [hero.id, { pos: squad.get(hero.id) ?? 0, hp: leftOf(journey, hero, maxHp), maxHp }];
  });
  return { herInfoMap: Object.fromEntries(records) };
}

/**
 * Puts a hero into a place, or for 0 into the first free one. A hero who stands there takes the first hero's old place,
 * or leaves the squad if there is none.
 */
export function postHero(player: Player, journey: Journey, heroId: number, wanted: number): void {
  const { squad } = journey;
  const hero = heroOf(player, heroId);
  const from = squad.get(heroId) ?? 0;
  const place = wanted || from || freePlace(squad);
  if (!place) throw new Refusal(Codes.squadFull);
  if (place > LAST_RESERVE) throw new Refusal(Codes.malformed);
  if (!from && journey.health.get(heroId) === 0) throw new Refusal(Codes.heroFallen);
  const [other] = [...squad].find(([, taken]) => taken === place) ?? [];
  if (fightsTwice(player, squad, hero, other)) throw new Refusal(Codes.sameKind);
  const isNewInFront = place <= LAST_FRONT && !other && !(from && from <= LAST_FRONT);
  if (isNewInFront && inFront(squad) >= MOST_IN_FRONT) throw new Refusal(Codes.frontFull);
  if (other !== undefined) {
    if (from) squad.set(other, from);
    else squad.delete(other);
  }
  squad.set(heroId, place);
}

/** Whether the squad already has another card of the same hero. `leaver` doesn't count, as that hero makes room. */
function fightsTwice(player: Player, squad: ReadonlyMap<number, number>, hero: Hero, leaver?: number): boolean {
  const others = [...squad.keys()].filter((id) => id !== hero.id && id !== leaver);
  return others.some((id) => heroes(player).get(id)?.heroId === hero.heroId);
}

/** Chooses the hero who fights alone. */
export function postLoneHero(player: Player, { lone, health }: Journey, heroId: number, place: number): void {
  heroOf(player, heroId);
  if (place > LAST_FRONT) throw new Refusal(Codes.squadFull);
  if (!lone.has(heroId) && lone.size) throw new Refusal(Codes.oneOnly);
  if (health.get(heroId) === 0) throw new Refusal(Codes.heroFallen);
  lone.set(heroId, place || LONE_PLACE);
}

/** The side of a squad, with the health that its heroes have left. */
export function ownSide(player: Player, journey: Journey, squad: ReadonlyMap<number, number>): Side {
  const places: (Hero | undefined)[] = Array(LAST_RESERVE).fill(undefined);
  for (const [id, place] of squad) places[place - 1] = heroes(player).get(id);
  const side = sideOf(player, places);
  if (!side.fighters.length) throw new Refusal(Codes.lastInFront);
  const fighters = side.fighters.map((fighter): Fighter => {
    const values = blessed(journey, fighter.values);
    return { ...fighter, values, hp: leftOf(journey, places[fighter.place - 1]!, values.hp) };
  });
  return { ...side, fighters };
}

/** Remembers the health of heroes after a fight. Those who have fallen leave the squad. */
export function keepHealth(player: Player, journey: Journey, team: readonly number[], units: readonly Unit[]): void {
  for (const id of team) {
    const hero = heroes(player).get(id);
    const unit = units.find(({ heroId }) => heroId === hero?.heroId);
    if (!unit) continue;
    journey.health.set(id, unit.hp / unit.maxHp);
    if (!unit.hp) leaveSquad(journey, id);
  }
}

export function leaveSquad({ squad, lone }: Journey, hero: number): void {
  squad.delete(hero);
  lone.delete(hero);
}

/** Gives heroes back a share of their health: either the living, or the fallen. Returns whether anybody needed it. */
export function healHeroes({ health }: Journey, share: number, isFallen = false): boolean {
  const hurt = [...health].filter(([, left]) => left < 1 && (left === 0) === isFallen);
  for (const [id, left] of hurt) health.set(id, Math.min(1, left + share));
  return hurt.length > 0;
}

/** The monsters at a point, with their wounds from earlier fights. */
export function foesAt({ foes, wounds }: Spot): Side {
  const side = monsters(foes);
  return {
    ...side,
    fighters: side.fighters.map((fighter) => ({ ...fighter, hp: wounds.get(fighter.heroId) ?? fighter.values.hp })),
  };
}

/**
 * Takes the damage of a fight off the monsters. Friends may have hurt them during the fight, and that damage stays.
 * Returns whether all have fallen.
 */
export function woundFoes(spot: Spot, before: Side, after: readonly Unit[]): boolean {
  const now = foesAt(spot).fighters;
  for (const { heroId, hp = 0 } of now) {
    const had = before.fighters.find((fighter) => fighter.heroId === heroId)?.hp ?? 0;
    const has = after.find((one) => one.heroId === heroId)?.hp ?? 0;
    spot.wounds.set(heroId, Math.max(0, hp - Math.max(0, had - has)));
  }
  return [...spot.wounds.values()].every((hp) => !hp);
}
