import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import { ALL_TOGETHER, OPEN_TOWN } from '../../../src/modes/siege/rules';
import type { SeigeRewardEvent } from '../../../src/modes/siege/SeigeEvents';
import { decide, fightOut, startBattle } from '../../battle/battles';
import { monsters, scaled, sideOf } from '../../battle/sides';
import { useAttempts } from '../../core/attempts';
import { id, list, oneOf } from '../../core/body';
import { countDeed } from '../../core/deeds';
import { type Feature, request, slice } from '../../core/feature';
import { isOpen, requireOpen } from '../../core/gates';
import { grantQuietly } from '../../core/goods';
import { writeLog } from '../../core/logs';
import type { Player, Push } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import type { Zone } from '../../core/world';
import { accountOf, Neighbour, near, powerOf } from '../../people/neighbours';
import { type Hero, heroOf, sendHero } from '../../player/heroes';
import { keepOpenings, sendClaims } from './rights';
import {
  areas,
  cities,
  defenceOf,
  giveUp,
  guardsOf,
  HELD,
  LATE,
  mainTownOf,
  nameAnew,
  SHIFT_TIME,
  settleNeighbours,
  shiftOf,
  takeTown,
  toldOf,
  townOf,
  townsOf,
  weaknessOf,
} from './towns';

// Players attack towns, guard them and give them up. Towns pay their owner every eight hours.

const WAITING: Push<SeigeRewardEvent> = 2806;
/** How many payments a town keeps until its owner takes them. */
const MOST_PAYMENTS = 3;
const GUARD_PLACES = [1, 2, 3, 4] as const;

const saved = slice('siege', (player: Player) => ({
  /** The last shift that towns have paid for. */
  paid: shiftOf(player.zone),
  /** How many payments of each town the player can take. */
  told: {} as Record<number, number>,
}));

/** Adds the payments since the last call. They wait for the player even if the town is lost before they are taken. */
function addPayments(player: Player): void {
  const { zone, pid } = player;
  const purse = saved(player);
  const held = townsOf(zone, pid);
  for (const cityId of held) {
    const share = cityId === OPEN_TOWN ? ALL_TOGETHER - held.length : 1;
    const shifts = shiftOf(zone) - Math.max(purse.paid, townOf(zone, cityId)?.since ?? 0);
    const count = Math.min(MOST_PAYMENTS * share, (purse.told[cityId] ?? 0) + shifts * share);
    if (count > 0) purse.told[cityId] = count;
  }
  purse.paid = shiftOf(zone);
}

function sendPayments(player: Player): void {
  if (!isOpen(player, Functions.siege)) return;
  addPayments(player);
  player.push(WAITING, saved(player).told);
}

/** Tells the player of each payment, as long as they are online. */
function keepTelling(player: Player): void {
  const { world, zone } = player;
  const next = zone.opensAt + (shiftOf(zone) + 1) * SHIFT_TIME;
  player.after(next - world.now(), () => {
    sendPayments(player);
    keepTelling(player);
  });
}

/**
 * Gives a town another owner. If it is the main town of its land, the rights that belong to it get another holder, too.
 */
function handOver(zone: Zone, cityId: number, run: () => void): void {
  const main = townOf(zone, mainTownOf(cityId))!;
  const before = main.holder;
  const owner = zone.world.accounts.get(townOf(zone, cityId)!.holder);
  if (owner) addPayments(owner);
  keepOpenings(zone);
  run();
  if (main.holder !== before) sendClaims(zone, [before, main.holder]);
}

const prizeOf = (zone: Zone, cityId: number): string => `town ${zone.id} ${cityId}`;
function conquer(winner: Player, cityId: number): void {
  const { zone, world } = winner;
  handOver(zone, cityId, () => takeTown(winner, cityId));
  decide(world, prizeOf(zone, cityId));
}

function ownTown(player: Player, cityId: number) {
  const town = townOf(player.zone, cityId);
  if (!town) throw new Refusal(Codes.missing);
  // Another player has just taken the town.
  if (town.holder !== player.pid) throw new Refusal(Codes.changed);
  return town;
}

function sparedHero(player: Player, pid: number): Hero {
  const hero = heroOf(player, pid);
  if (hero.teamPos || hero.defCity) throw new Refusal(Codes.missing);
  return hero;
}

/** Each night, a neighbour of the same strength tries to take the best town of each player. */
function attackAtNight(zone: Zone): void {
  settleNeighbours(zone);
  for (const player of zone.players.values()) {
    const best = townsOf(zone, player.pid)
      .filter((cityId) => cityId !== OPEN_TOWN && townOf(zone, cityId)!.safeUntil < zone.world.now())
      .sort((a, b) => cities.find(a)!.city_type - cities.find(b)!.city_type)[0];
    const [rival] = best ? near(zone, powerOf(player), 1) : [];
    if (!rival) continue;
    rival.dress();
    const defence = scaled(sideOf(player), defenceOf(zone, townOf(zone, best)!));
    if (fightOut(sideOf(rival), defence, zone.world.between(0, 2 ** 32 - 1)).won) conquer(rival, best);
    else writeLog(player, Functions.siege, HELD, rival.name, best);
  }
}

export const siegeFeature = {
  requests: {
    SEIGE_INFO: request({}, (player) => cities.all.map((city) => toldOf(player, city.id))),

    /** Who defends a town. */
    SEIGE_VIEW: request({ cityId: id }, ({ zone, world }, { cityId }) => {
      const town = townOf(zone, cityId);
      const owner = town && accountOf(world, town.holder);
      return { fighting: owner ? powerOf(owner) : 0, heros: town ? guardsOf(zone, town) : [] };
    }),

    /** Puts a hero into a place of the garrison, also one who guards another town. With 0 the place becomes free. */
    SEIGE_STATION: request(
      { cityId: id, heroPid: id, pos: oneOf(...GUARD_PLACES) },
      (player, { cityId, heroPid, pos }) => {
        const town = ownTown(player, cityId);
        const next = heroPid ? heroOf(player, heroPid) : undefined;
        if (next?.teamPos || next?.defCity === cityId) throw new Refusal(Codes.missing);
        const before = next?.defCity ? townOf(player.zone, next.defCity) : undefined;
        if (before) before.guards = before.guards.map((pid) => (pid === heroPid ? 0 : pid));
        const last = town.guards[pos];
        if (last) sendHero(player, Object.assign(heroOf(player, last), { defCity: 0 }));
        if (next) sendHero(player, Object.assign(next, { defCity: cityId }));
        town.guards[pos] = heroPid;
      },
    ),

    SEIGE_GIVEUP: request({ cityId: id }, (player, { cityId }) => {
      ownTown(player, cityId);
      handOver(player.zone, cityId, () => giveUp(player.zone, cityId));
    }),

    /** Puts heroes into the free places of the garrison. */
    SEIGE_QUICK_STATION: request({ cityId: id, heroPids: list(id) }, (player, { cityId, heroPids }) => {
      const { guards } = ownTown(player, cityId);
      const guarding = heroPids.map((pid) => sparedHero(player, pid));
      const places = GUARD_PLACES.filter((pos) => !guards[pos]);
      if (new Set(heroPids).size < heroPids.length) throw new Refusal(Codes.malformed);
      if (guarding.length > places.length) throw new Refusal(Codes.townFull);
      for (const [k, hero] of guarding.entries()) {
        guards[places[k]] = hero.id;
        sendHero(player, Object.assign(hero, { defCity: cityId }));
      }
    }),

    SEIGE_FIGHT: request({ cityId: id }, (player, { cityId }) => {
      requireOpen(player, Functions.siege);
      const { zone, world } = player;
      const town = townOf(zone, cityId);
      const city = cities.find(cityId);
      if (!town || !city || town.holder === player.pid) throw new Refusal(Codes.missing);
      if (areas.find(city.area_id)!.level > player.dungeonId) throw new Refusal(Codes.missing);
      if (town.safeUntil > world.now()) throw new Refusal(Codes.townSafe);
      const owner = accountOf(world, town.holder);
      if (owner instanceof Neighbour) owner.dress();
      return startBattle(player, {
        own: scaled(sideOf(player), 1 - weaknessOf(zone, player.pid) / 100),
        // A free town is defended by its people, who have no name.
        foes: owner ? scaled(sideOf(owner), defenceOf(zone, town)) : { ...monsters(city.monster_group), name: '' },
        leads: false,
        prize: prizeOf(zone, cityId),
        takes: () => useAttempts(player, Attempts.siege),
        settle(won) {
          countDeed(player, 'siege');
          const { safeUntil, holder } = townOf(zone, cityId)!;
          if (safeUntil > world.now()) {
            // Another player has taken the town during the fight, so the attempt doesn't count.
            const { name } = accountOf(world, holder)!;
            grantQuietly(player, `[permission:${Attempts.siege}:1]`);
            writeLog(player, Functions.siege, LATE, name, cityId);
            return { late: name };
          }
          if (won) conquer(player, cityId);
          else if (owner && !(owner instanceof Neighbour)) writeLog(owner, Functions.siege, HELD, player.name, cityId);
          return undefined;
        },
      });
    }),

    /** Takes the payments that the player was last told of. */
    SEIGE_GET_REWARD: request({}, (player) => {
      const purse = saved(player);
      const goods = Object.entries(purse.told).flatMap(([cityId, count]) =>
        Array<string>(count).fill(cities.find(Number(cityId))!.reward),
      );
      if (!goods.length) throw new Refusal(Codes.noTribute);
      grantQuietly(player, goods.join(';'));
      purse.told = {};
    }),
  },
  entered(player) {
    sendPayments(player);
    keepTelling(player);
  },
  midnight: attackAtNight,
  renamed: nameAnew,
} satisfies Feature;
