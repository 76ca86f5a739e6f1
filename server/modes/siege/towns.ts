import { Functions } from '../../../src/config/functions';
import { assign } from '../../../src/engine/assign';
import { HOUR, MINUTE } from '../../../src/engine/units';
import { CAPITAL, isMain, OPEN_TOWN, WEAKEST } from '../../../src/modes/siege/rules';
import type { Guard } from '../../../src/modes/siege/SeigeData';
import type { SeigeCityChangeEvent } from '../../../src/modes/siege/SeigeEvents';
import type { SeigeAreaVo, SeigeCityVo, SeigePowerVo } from '../../../src/modes/siege/tables';
import { slice } from '../../core/feature';
import { writeLog } from '../../core/logs';
import type { Player, Push } from '../../core/player';
import { seeded } from '../../core/seeded';
import { type Row, rows } from '../../core/tables';
import type { Zone } from '../../core/world';
import { accountOf, Neighbour, neighbours, powerOf } from '../../people/neighbours';
import { type Hero, heroes, heroRowOf, sendHero } from '../../player/heroes';

// Towns and their owners. Every player has a first town of their own. All others can be taken.

export const cities = rows<Row<typeof SeigeCityVo>>('city_main');
export const areas = rows<Row<typeof SeigeAreaVo>>('city_area');
/** The main town of the land that a town belongs to. */
export function mainTownOf(id: number): number {
  const { area_id } = cities.find(id)!;
  return cities.all.find((city) => city.area_id === area_id && isMain(city))!.id;
}
const walls = rows<Row<typeof SeigePowerVo>>('city_power', 'quality');

/** Lines of the log: a town was taken, lost or held, or another player was quicker. */
export const [TAKEN, LOST, HELD, LATE] = [1, 2, 3, 4];
/** How long nobody can attack a town after it was taken. */
const SAFE_TIME = 30 * MINUTE;
const CHANGES: Push<SeigeCityChangeEvent> = 2807;
/** The share of towns that neighbours own from the start. */
const HELD_FIRST_PART = 0.6;
const TAKEN_PART_A_NIGHT = 0.15;
export const SHIFT_TIME = 8 * HOUR;
export const shiftOf = (zone: Zone): number => Math.floor((zone.world.now() - zone.opensAt) / SHIFT_TIME);

interface Town {
  /** Pid of the owner; 0 for a free town. */
  holder: number;
  safeUntil: number;
  /** The shift in which the owner took the town. */
  since: number;
  /** Heroes of the owner, by place. */
  guards: number[];
}
const freeTown = (): Town => ({ holder: 0, safeUntil: 0, since: 0, guards: [] });

/** A neighbour who is just strong enough to take a free town, or one of the next stronger ones. 0 if nobody is. */
function climberOf(zone: Zone, id: number): number {
  const able = neighbours(zone).filter(({ past }) => past >= cities.find(id)!.monster_group);
  const next = able.sort((a, b) => a.past - b.past);
  return next[Math.min(next.length - 1, id % 5)]?.pid ?? 0;
}

/** All towns with their owners. At first, neighbours own most of them. */
const saved = slice('towns', (zone: Zone) => {
  const isHeld = (id: number) =>
    cities.find(id)!.city_type === CAPITAL || seeded(zone.id * 1000 + id)() < HELD_FIRST_PART;
  return new Map(
    cities.all.map(({ id }): [number, Town] => [id, { ...freeTown(), holder: isHeld(id) ? climberOf(zone, id) : 0 }]),
  );
});

/** Lets neighbours take some of the free towns. This happens at night. */
export function settleNeighbours(zone: Zone): void {
  for (const [id, town] of saved(zone)) {
    const isWanted = cities.find(id)!.city_type === CAPITAL || zone.world.random() < TAKEN_PART_A_NIGHT;
    if (!town.holder && isWanted) town.holder = climberOf(zone, id);
  }
}

export function townOf(zone: Zone, id: number): Town | undefined {
  if (id === OPEN_TOWN) return undefined;
  const towns = saved(zone);
  // A town that was added since the game was saved is free.
  if (!towns.has(id) && cities.find(id)) towns.set(id, freeTown());
  return towns.get(id);
}
/** Ids of a player's towns, including the first town, which everybody has. */
export const townsOf = (zone: Zone, pid: number): number[] => [
  OPEN_TOWN,
  ...[...saved(zone)].filter(([id, { holder }]) => id !== OPEN_TOWN && holder === pid).map(([id]) => id),
];

/** By how many percent a player's team is weaker in sieges. Each town makes it weaker. */
export const weaknessOf = (zone: Zone, pid: number): number =>
  Math.min(
    WEAKEST,
    townsOf(zone, pid).reduce((sum, id) => sum + cities.find(id)!.effect_intro, 0),
  );

/** How many heroes of a neighbour's team guard each of the neighbour's towns. */
const GUARD_COUNT = 3;
export function guardsOf({ world }: Zone, { holder, guards }: Town): Guard[] {
  const owner = accountOf(world, holder);
  if (owner instanceof Neighbour) {
    return owner.team
      .slice(1, 1 + GUARD_COUNT)
      .map((heroId, k) => ({ pos: k + 1, heroPid: 0, heroId, lv: owner.level, awake: 0 }));
  }
  return guards.flatMap((pid, pos) => {
    const hero = owner && heroes(owner).get(pid);
    return hero ? [{ pos, heroPid: pid, heroId: hero.heroId, lv: hero.level, awake: hero.awakenLv }] : [];
  });
}

/** The factor of the owner's strength with which a town is defended. */
export function defenceOf(zone: Zone, town: Town): number {
  const added = guardsOf(zone, town).map(({ heroId }) => {
    const { effect = '' } = walls.find(heroRowOf({ heroId } as Hero).quality) ?? {};
    return Number(/:(\d+)\]/.exec(effect)?.[1] ?? 0) / 100;
  });
  const percent = added.reduce((sum, one) => sum + one, 0) - weaknessOf(zone, town.holder);
  return 1 + Math.max(-WEAKEST, percent) / 100;
}

export function toldOf(player: Player, cityId: number) {
  const { zone, world } = player;
  if (cityId === OPEN_TOWN) return { cityId, pid: player.pid, name: player.name, fighting: 0, defTime: 0 };
  const { holder, safeUntil } = townOf(zone, cityId)!;
  const owner = accountOf(world, holder);
  const fighting = owner ? powerOf(owner) : 0;
  return {
    cityId,
    pid: owner?.pid ?? 0,
    name: owner?.name ?? '',
    fighting,
    defTime: owner ? Math.max(0, safeUntil - world.now()) : 0,
  };
}

function sendAll(zone: Zone, ids: number[]): void {
  for (const player of zone.players.values()) {
    if (player.link)
      player.push(
        CHANGES,
        ids.map((id) => toldOf(player, id)),
      );
  }
}

/** Sends the guards of a town back to their owner, and makes the town free. */
function leave(zone: Zone, id: number): void {
  const town = townOf(zone, id)!;
  const owner = accountOf(zone.world, town.holder);
  for (const pid of town.guards.filter(Boolean)) {
    const hero = owner && heroes(owner).get(pid);
    if (hero) sendHero(owner, Object.assign(hero, { defCity: 0 }));
  }
  assign(town, freeTown());
}

export function giveUp(zone: Zone, id: number): void {
  leave(zone, id);
  sendAll(zone, [id]);
}

/** Tells everybody who looks at the map that the owner of these towns has another name. */
export const nameAnew = ({ zone, pid }: Player): void => sendAll(zone, townsOf(zone, pid));

/** Gives a town to its new owner, who loses an earlier one in the same land. */
export function takeTown(winner: Player, id: number): void {
  const { zone, world } = winner;
  const town = townOf(zone, id)!;
  const area = cities.find(id)!.area_id;
  const others = townsOf(zone, winner.pid).filter((one) => one !== OPEN_TOWN && cities.find(one)!.area_id === area);
  const loser = world.accounts.get(town.holder);
  for (const won of [...others, id]) leave(zone, won);
  assign(town, { holder: winner.pid, safeUntil: world.now() + SAFE_TIME, since: shiftOf(zone) });
  writeLog(zone, Functions.siege, TAKEN, winner.name, id);
  if (loser) writeLog(loser, Functions.siege, LOST, winner.name, id);
  sendAll(zone, [...others, id]);
}
