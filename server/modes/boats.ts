import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { GRADES } from '../../src/config/grades';
import { some } from '../../src/config/items';
import { Periods } from '../../src/config/periods';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR, MINUTE, SECOND } from '../../src/engine/units';
import type { BoatChangeEvent } from '../../src/modes/boats/BoatEvents';
import { Boats } from '../../src/modes/boats/rules';
import type { BoatVo } from '../../src/modes/boats/tables';
import { Rights } from '../../src/modes/siege/rules';
import { requireAttempts, useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { LEEWAY } from '../core/clock';
import { countDeed } from '../core/deeds';
import { lightDotFor } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grant, pay, readGoods, writeGoods } from '../core/goods';
import { writeLog } from '../core/logs';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { Supply } from '../core/supply';
import { type Row, rows, tuned } from '../core/tables';
import { countryName } from '../country/country';
import { accountOf, company, fellowOf, Neighbour, powerOf } from '../people/neighbours';
import { enriched, without } from './yields';

const boatKinds = rows<Row<typeof BoatVo>>('wf_caochuan');
/** Whether nobody can rob a boat of that type. This is so for boats of the highest grade. */
const isSafe = (type: number): boolean => type % GRADES === 0;

/** How long the owner can put out the fire. A robber gets what the boat earns in that time. */
const BURNING_TIME = MINUTE;
/** Milliseconds that a boat must still sail to be shown to others. */
const LEAST_TIME_LEFT = 15_000;
/** Milliseconds that old boats take to leave the client's river, before new ones come. */
const LEAVING_TIME = 1100;
/** Boats that a player sends out for each one that a neighbour robs. */
const BOATS_PER_ROBBERY = 3;
const SHOWN_BOATS = 4;
/** Least distance between two boats, as a share of the way. Closer ones would cover each other's names. */
const LEAST_DISTANCE = 0.2;

/**
 * Lines of the log: a great boat has arrived, the owner was robbed, the owner has put out a fire, or the reader has
 * robbed a boat.
 */
const [HOME, ROBBED, SAVED, TAKEN] = [1, 2, 3, 4];
const RIVER: Push<BoatChangeEvent> = 6005;

const Refusals = {
  sailing: 1552 /* 你的船还在路上 */,
  noRobberies: 1557 /* 打劫次数用完了，… */,
  bare: 1558 /* 这条船已经没有什… */,
  home: 1560 /* 这条船已经靠岸了 */,
} as const;

interface Robbery {
  at: number;
  /** Until when the owner can put out the fire. */
  burnsUntil: number;
  name: string;
  loot: string;
}

interface Boat {
  type: number;
  endsAt: number;
  reward: string;
  /** How often the boat was robbed. `robberies` are those in which the owner has lost something. */
  tries: number;
  robberies: Robbery[];
  /** When a neighbour comes to rob the boat. */
  visitAt: number;
}

const levelOf = ({ level }: Player): number =>
  Math.max(
    1,
    ...boatKinds.all.filter(({ level_lord }) => level >= Number(level_lord)).map(({ level_escort }) => level_escort),
  );

const saved = slice('boats', (player: Player) => ({
  /** The furthest waters that the player was told of. */
  level: levelOf(player),
  boat: undefined as Boat | undefined,
  sent: 0,
  robberies: { fullAt: 0 },
  /** Owners of the boats on the player's river, and whether the player looks at the river. */
  around: [] as number[],
  isThere: false,
}));

const robberiesOf = (player: Player) => new Supply(tuned(Tuning.boatRobberies), HOUR, saved(player).robberies);

function launch(player: Player, type: number): Boat {
  const { zone, world } = player;
  const { base_reward, navigate } = boatKinds.find(type)!;
  const now = world.now();
  const takes = navigate * SECOND;
  const isVisited = ++saved(player).sent % BOATS_PER_ROBBERY === 0 && !(player instanceof Neighbour) && !isSafe(type);
  return {
    type,
    endsAt: now + takes,
    reward: enriched(zone, base_reward, Periods.boats, Rights.boats),
    tries: 0,
    robberies: [],
    visitAt: isVisited ? now + world.between(MINUTE, takes - 2 * MINUTE) : Number.POSITIVE_INFINITY,
  };
}

/** A player's boat as it is now, if there is one. Neighbours always have one. */
function boatOf(owner: Player): Boat | undefined {
  const harbour = saved(owner);
  const { world } = owner;
  const now = world.now();
  if (owner instanceof Neighbour && (harbour.boat?.endsAt ?? 0) <= now + LEAST_TIME_LEFT) {
    const waters = boatKinds.all.filter(({ level_escort }) => level_escort === levelOf(owner));
    // Boats without a price are chosen more often.
    harbour.boat = launch(owner, world.pick(waters, ({ price }) => (price ? 1 : 2)).id);
    const { navigate } = boatKinds.find(harbour.boat.type)!;
    harbour.boat.endsAt = now + world.between(2 * LEAST_TIME_LEFT, navigate * SECOND);
  }
  const { boat } = harbour;
  if (boat && boat.visitAt <= now) {
    boat.visitAt = Number.POSITIVE_INFINITY;
    const [thief] = company(owner, SHOWN_BOATS, (one) => one instanceof Neighbour && isOpen(one, Functions.boats));
    if (thief && boat.endsAt > now && !isBurning(boat, now) && canRob(boat)) rob(thief, owner, boat);
  }
  return boat;
}

const isSailing = (other: Player): boolean =>
  isOpen(other, Functions.boats) && (boatOf(other)?.endsAt ?? 0) > other.world.now() + LEAST_TIME_LEFT;
const isBurning = ({ robberies }: Boat, now: number): boolean => (robberies.at(-1)?.burnsUntil ?? 0) > now;
const canRob = ({ type, tries }: Boat): boolean => tries < boatKinds.find(type)!.fire_times;

/** What a robber gets: the share of the reward that the boat earns while it burns. */
function lootOf(type: number): string {
  const { base_reward, navigate } = boatKinds.find(type)!;
  const share = BURNING_TIME / SECOND / navigate;
  const loot = readGoods(base_reward).map((one) => ({ ...one, count: Math.floor(one.count * share) }));
  return writeGoods(loot.filter(({ count }) => count > 0));
}

/** Robs a boat and sets it on fire. Everybody who sees the boat is told. Returns the loot. */
function rob(robber: Player, owner: Player, boat: Boat): string {
  const now = owner.world.now();
  const loot = lootOf(boat.type);
  boat.tries++;
  boat.robberies.push({ at: now, burnsUntil: Math.min(now + BURNING_TIME, boat.endsAt), name: robber.name, loot });
  writeLog(owner, Functions.boats, ROBBED, robber.name, boat.type, loot);
  lightDotFor(owner, RedDots.boatRobbed);
  sendAll(owner);
  return loot;
}

/** A player's boat, as clients know it. */
function recordOf(owner: Player) {
  const { pid, name: rolename, pictureId: roleid, level, vip, world, zone } = owner;
  const boat = boatOf(owner);
  const now = world.now();
  const burns = boat !== undefined && isBurning(boat, now);
  return {
    pid,
    rolename,
    roleid,
    level,
    vip,
    fightingScore: powerOf(owner),
    unionName: countryName(zone),
    // The boat may have been unloaded meanwhile.
    type: boat?.type ?? boatKinds.all[0].id,
    state: !boat ? Boats.gone : boat.endsAt <= now + LEEWAY ? Boats.home : burns ? Boats.burns : Boats.sails,
    arrivedSec: (boat?.endsAt ?? 0) / SECOND,
    fireSec: burns ? boat.robberies.at(-1)!.burnsUntil / SECOND : 0,
  };
}
/** A record that removes a boat from a client's river. */
const goneOf = (owner: Player) => ({ ...recordOf(owner), state: Boats.gone, arrivedSec: 0 });

/** Tells the owner of a changed boat, and all who see it. */
function sendAll(owner: Player): void {
  for (const player of owner.zone.players.values()) {
    const { isThere, around } = saved(player);
    if (isThere && (player === owner || around.includes(owner.pid))) player.push(RIVER, [recordOf(owner)]);
  }
}

const knownOwners = (player: Player): Player[] =>
  saved(player).around.flatMap((pid) => accountOf(player.world, pid) ?? []);

/** The share of its way that a boat has sailed. */
function wayOf(owner: Player): number {
  const { type, endsAt } = boatOf(owner)!;
  return 1 - (endsAt - owner.world.now()) / SECOND / boatKinds.find(type)!.navigate;
}

/** Removes boats that are too close to others, as fast ones catch up with slow ones. */
function spread(owners: Player[]): Player[] {
  const kept: Player[] = [];
  for (const owner of owners) {
    if (kept.every((one) => Math.abs(wayOf(one) - wayOf(owner)) >= LEAST_DISTANCE)) kept.push(owner);
  }
  return kept;
}

/**
 * Chooses the boats that a player sees. Those that the player knows stay as long as they sail. New ones are those with
 * the most room around them, so that they don't cover others.
 */
function lookAround(player: Player): Player[] {
  const harbour = saved(player);
  const others = company(player, SHOWN_BOATS * 4, isSailing);
  const players = others.filter((other) => !(other instanceof Neighbour));
  const shown = [...new Set([...players, ...knownOwners(player).filter(isSailing)])].slice(0, SHOWN_BOATS);
  const left = new Set(others.filter((other) => !shown.includes(other)));
  const room = (other: Player) => Math.min(...shown.map((one) => Math.abs(wayOf(one) - wayOf(other))));
  while (shown.length < SHOWN_BOATS && left.size) {
    const next = [...left].reduce((best, other) => (room(other) > room(best) ? other : best));
    left.delete(next);
    shown.push(next);
  }
  harbour.around = shown.map(({ pid }) => pid);
  return shown;
}

/** Shows a new boat to all who look at the river. A neighbour's boat makes room for it. */
function sendNewBoat(owner: Player): void {
  for (const player of owner.zone.players.values()) {
    const { isThere } = saved(player);
    if (player === owner || !player.link || !isThere) continue;
    const before = knownOwners(player);
    const shown = lookAround(player);
    const gone = before.filter((other) => !shown.includes(other));
    if (shown.includes(owner)) player.push(RIVER, [...gone.map(goneOf), recordOf(owner)]);
  }
}

/** Neighbours rob boats by themselves. This tells the owner at the moment when it happens. */
function awaitVisit(owner: Player, boat: Boat): void {
  if (Number.isFinite(boat.visitAt)) owner.after(boat.visitAt - owner.world.now(), () => void boatOf(owner));
}

export const boatsFeature = {
  requests: {
    /** Opens the river. */
    BOAT_INFO: request({}, (player) => {
      requireOpen(player, Functions.boats);
      const { world } = player;
      const harbour = saved(player);
      const level = levelOf(player);
      const isNew = level > harbour.level;
      const boat = boatOf(player);
      if (boat && !harbour.isThere) awaitVisit(player, boat);
      // While the player looks at the river, no boat may vanish.
      if (!harbour.isThere) harbour.around = spread(knownOwners(player).filter(isSailing)).map(({ pid }) => pid);
      assign(harbour, { level, isThere: true });
      world.afterReply(() => player.push(RIVER, [...lookAround(player), ...(boat ? [player] : [])].map(recordOf)));
      const now = world.now() + LEEWAY;
      const next = robberiesOf(player).nextAt(now);
      return {
        currentLayer: level,
        popOut: Number(isNew),
        fire: [robberiesOf(player).left(now), Math.ceil((next ? next - world.now() : HOUR) / SECOND)] as [
          count: number,
          seconds: number,
        ],
      };
    }),

    /** Shows other boats. The client keeps a boat until it is told that it is gone. */
    BOAT_REFRESH: request({}, (player) => {
      requireOpen(player, Functions.boats);
      const { world } = player;
      const gone = knownOwners(player).map(goneOf);
      saved(player).around = [];
      world.afterReply(() => player.push(RIVER, gone));
      world.after(LEAVING_TIME, () => player.push(RIVER, lookAround(player).map(recordOf)));
    }),

    BOAT_START: request({ boatId: id }, (player, { boatId }) => {
      requireOpen(player, Functions.boats);
      const harbour = saved(player);
      const kind = boatKinds.find(boatId);
      if (harbour.boat) throw new Refusal(Refusals.sailing);
      if (kind?.level_escort !== levelOf(player)) throw new Refusal(Codes.missing);
      requireAttempts(player, Attempts.boats, Codes.noEscorts);
      pay(player, kind.price ?? '');
      useAttempts(player, Attempts.boats);
      harbour.boat = launch(player, boatId);
      if (harbour.isThere) awaitVisit(player, harbour.boat);
      sendNewBoat(player);
      countDeed(player, 'boat');
    }),

    /** Halves the time that is left, for gold. The answer is the new time in seconds. */
    BOAT_ACCELERATE: request({}, (player) => {
      const { boat } = saved(player);
      const { world } = player;
      const left = (boat?.endsAt ?? 0) - world.now();
      if (!boat || left + 2 * LEEWAY < (boatKinds.find(boat.type)!.navigate * SECOND) / 2)
        throw new Refusal(Codes.soonDone);
      pay(player, some({ gold: tuned(Tuning.fasterBoat) }));
      boat.endsAt -= left / 2;
      sendAll(player);
      return Math.ceil(left / 2000);
    }),

    /** Robs a boat. Others can't rob it while it burns. */
    BOAT_FIRE: request({ targetId: id }, (player, { targetId }) => {
      requireOpen(player, Functions.boats);
      const { world } = player;
      const now = world.now();
      const owner = fellowOf(player, targetId);
      const boat = owner && owner !== player ? boatOf(owner) : undefined;
      const robberies = robberiesOf(player);
      if (!owner || !boat || boat.endsAt <= now) throw new Refusal(Refusals.home);
      if (isSafe(boat.type)) throw new Refusal(Codes.boatSafe);
      if (isBurning(boat, now)) throw new Refusal(Codes.boatBurning);
      if (!canRob(boat)) throw new Refusal(Refusals.bare);
      if (robberies.left(now + LEEWAY) < 1) throw new Refusal(Refusals.noRobberies);
      robberies.take(now);
      const loot = rob(player, owner, boat);
      grant(player, loot);
      writeLog(player, Functions.boats, TAKEN, owner.name, boat.type, loot);
    }),

    /** Puts out the fire. The owner loses nothing then, and the robber keeps the loot. */
    BOAT_PUT_OUT: request({}, (player) => {
      const boat = boatOf(player);
      if (!boat || !isBurning(boat, player.world.now() - LEEWAY)) throw new Refusal(Codes.missing);
      const { name } = boat.robberies.pop()!;
      writeLog(player, Functions.boats, SAVED, name, boat.type);
      sendAll(player);
    }),

    /** Takes the reward of a boat that has arrived. */
    BOAT_DRAW: request({}, (player) => {
      const harbour = saved(player);
      const boat = boatOf(player);
      if (!boat || boat.endsAt > player.world.now() + LEEWAY) throw new Refusal(Codes.missing);
      harbour.boat = undefined;
      const reward = grant(player, restOf(boat));
      if (isSafe(boat.type)) writeLog(player.zone, Functions.boats, HOME, player.name, boat.type, reward);
    }),

    BOAT_EXIT: request({}, (player) => {
      saved(player).isThere = false;
    }),

    /** Who has robbed the boat, and what it still brings. */
    BOAT_INQUIRE: request({}, (player) => {
      const boat = boatOf(player);
      if (!boat) throw new Refusal(Codes.missing);
      return { logList: boat.robberies.map(({ at: time, name }) => ({ time, name })), reward: restOf(boat) };
    }),
  },
  console: {
    /** "boat|14" gives the player a boat of that type which has arrived. */
    boat(player, type) {
      if (!boatKinds.find(Number(type))) throw new Refusal(Codes.missing);
      saved(player).boat = { ...launch(player, Number(type)), endsAt: player.world.now() };
    },
  },
  entered(player) {
    saved(player).isThere = false;
    if (isOpen(player, Functions.boats)) boatOf(player);
  },
} satisfies Feature;

/** The part of a boat's reward that robbers have left to its owner. */
function restOf({ reward, robberies }: Boat): string {
  return without(
    reward,
    robberies.map(({ loot }) => loot),
  );
}
