import { usualPower } from '../../content/tables/campaign';
import { LAST } from '../../content/tables/cities';
import { assign } from '../../src/engine/assign';
import { SECOND } from '../../src/engine/units';
import { type Feature, slice, transient } from '../core/feature';
import { Player } from '../core/player';
import { seeded } from '../core/seeded';
import type { World, Zone } from '../core/world';
import { addHero, lineUpPower } from '../player/heroes';
import { levelAt, lineUpFor, teamAt } from './lineUps';
import { nameOf } from './names';
import { Presence } from './presence';

// Neighbours are accounts that the computer plays, so that every game server has people before the first player comes.
// Everything about a neighbour follows from their number and the day. So they cost nothing while nobody looks.

const NEIGHBOUR_COUNT = 300;
/** The pids of neighbours are below this, as the client expects. */
const FIRST_PLAYER = 1_000_000;
/** Pids that the neighbours of a game server can have. */
export const PIDS_OF_ZONE = 1000;

/** The stage that the best neighbour reaches by the evening of the first day. Later stages take longer and longer. */
const FIRST_EVENING = 75;
const GROWTH_EXPONENT = 0.75;
/** Neighbours keep up with players: at midnight the best neighbour gets ahead of the best player by this factor. */
const LEAD_FACTOR = 1.05;
const LEAST_STAGE = 12;
/** The higher this is, the fewer neighbours are near the best one, and the more are far behind. */
const SPREAD_POWER = 1.5;

/**
 * A neighbour as of today. To remember a neighbour, keep the pid. Keep the object only for a contest whose sides must
 * not change.
 */
export class Neighbour extends Player {
  readonly power: number;
  /** The heroes of the line-up, the lead figure first. */
  readonly team: number[];
  private isDressed = false;

  constructor(
    zone: Zone,
    readonly place: number,
    readonly presence: Presence,
    stage: number,
  ) {
    const pid = zone.id * PIDS_OF_ZONE + place;
    const chance = seeded(pid);
    const known = nameOf((zone.id - 1) * NEIGHBOUR_COUNT + place - 1);
    super(pid, '', zone, zone.opensAt, stage, known?.roleid ?? (chance() < 0.5 ? 0 : 1));
    if (known) this.name = known.name;
    this.dungeonId = stage;
    this.level = levelAt(stage);
    this.power = Math.round(usualPower(stage) * (0.92 + 0.16 * chance()));
    const rank = 1 - place / NEIGHBOUR_COUNT;
    this.vip = chance() < 0.1 + 0.3 * rank ? 1 + Math.floor(chance() * (3 + 7 * rank)) : 0;
    this.team = teamAt(stage, pid, this.roleid);
    // So neighbours next to each other in a ranking show different heroes.
    const shown = (place + zone.id) % this.team.length;
    if (shown) this.pictureId = this.team[shown];
  }

  /** Nothing is saved, as everything about a neighbour can be worked out again. */
  override get memory(): undefined {
    return undefined;
  }
  override get reference(): unknown {
    return [this.pid, this.past];
  }

  override dress(): void {
    if (this.isDressed) return;
    this.isDressed = true;
    const team = this.team.map((heroId) => addHero(this, heroId));
    lineUpFor(this, team, this.power);
  }
}

const saved = slice('neighbours', (_zone: Zone) => ({
  /** The stage that the best neighbour has reached, by the day of the game server. */
  fronts: [] as number[],
  /** When neighbours last came to write to a player, by pid. */
  visits: new Map<number, number>(),
}));
const people = transient((_zone: Zone) => ({
  day: 0,
  /** How many players there were on this game server, or in its region, when `all` was made. */
  players: 0,
  model: undefined as Zone | undefined,
  isTried: false,
  all: [] as Neighbour[],
  /** Pace of the best neighbour on a game server that has only testers' accounts. */
  trialPace: 0,
}));

/** Whether a game server has only testers' accounts that started far into the game. Then its neighbours are as far. */
const isTried = ({ players }: Zone): boolean => players.size > 0 && [...players.values()].every(({ past }) => past > 0);

/** The stage that the best neighbour has reached on that day. It never goes back. */
function frontOn(zone: Zone, day: number): number {
  const { fronts } = saved(zone);
  const furthest = (isTrial: boolean) =>
    Math.max(0, ...[...zone.players.values()].map((player) => (player.past > 0 === isTrial ? player.dungeonId : 0)));
  for (let next = Math.max(1, fronts.length); next <= zone.day; next++) {
    const drawn = next === zone.day ? (LEAD_FACTOR * furthest(false)) / Math.max(1, next - 1) ** GROWTH_EXPONENT : 0;
    const front = Math.max(FIRST_EVENING, drawn) * next ** GROWTH_EXPONENT;
    fronts[next] = Math.min(LAST, Math.max(fronts[next - 1] ?? 0, front));
  }
  if (!isTried(zone)) return fronts[day];
  const state = people(zone);
  state.trialPace = Math.max(state.trialPace, (LEAD_FACTOR * furthest(true)) / zone.day ** GROWTH_EXPONENT);
  return Math.min(LAST, Math.max(fronts[day], state.trialPace * day ** GROWTH_EXPONENT));
}

/**
 * The game server whose progress the neighbours of this one follow. A server without players follows the furthest one
 * of its region that has some. So players find equals in the countries that they meet.
 */
function modelOf(zone: Zone): Zone {
  if (zone.players.size) return zone;
  const played = zone.around.filter(({ open, players }) => open && players.size);
  return played.sort((a, b) => frontOn(b, b.day) - frontOn(a, a.day))[0] ?? zone;
}

/** All neighbours as they are on that day, the strongest first. */
export function neighboursOn(zone: Zone, day: number): Neighbour[] {
  const model = modelOf(zone);
  return Array.from({ length: NEIGHBOUR_COUNT }, (_, k) => {
    const presence = new Presence(zone, k + 1);
    const front = frontOn(model, Math.max(1, presence.lastDay(day) + model.day - zone.day));
    const share = ((NEIGHBOUR_COUNT - 1 - k) / (NEIGHBOUR_COUNT - 1)) ** SPREAD_POWER;
    return new Neighbour(zone, k + 1, presence, Math.round(LEAST_STAGE + (front - LEAST_STAGE) * share));
  }).sort((a, b) => b.power - a.power);
}

/** All neighbours of a game server, as of today. */
export function neighbours(zone: Zone): Neighbour[] {
  const state = people(zone);
  const { day, open } = zone;
  const players = zone.players.size || zone.around.reduce((sum, { players }) => sum + players.size, 0);
  if (open && (state.day !== day || state.players !== players)) {
    const last = { ...state };
    const model = modelOf(zone);
    assign(state, { day, players, model, isTried: isTried(model) });
    const isSame = last.day === day && last.model === model && last.isTried === state.isTried;
    if (!isSame) state.all = neighboursOn(zone, day);
  }
  return state.all;
}

/** Picks different neighbours of about that power, at random. */
export function near(zone: Zone, power: number, count: number): Neighbour[] {
  const distance = (neighbour: Neighbour) => Math.abs(Math.log(neighbour.power / Math.max(1, power)));
  const close = neighbours(zone)
    .toSorted((a, b) => distance(a) - distance(b))
    .slice(0, count * 3);
  return Array.from({ length: Math.min(count, close.length) }, () => {
    return close.splice(zone.world.between(0, close.length - 1), 1)[0];
  });
}

/**
 * Finds people for a player to meet outside of the campaign. Players come first, those who were online last before
 * others. Then come neighbours of about the player's power.
 */
export function company(player: Player, count: number, fits: (one: Player) => boolean): Player[] {
  const { zone } = player;
  const players = [...zone.players.values()].filter((one) => one !== player).sort((a, b) => seenAt(b) - seenAt(a));
  return [...players, ...near(zone, powerOf(player), 2 * count)].filter(fits).slice(0, count);
}

/** A player or a neighbour, of any game server. */
export function accountOf(world: World, pid: number): Player | undefined {
  if (pid >= FIRST_PLAYER) return world.accounts.get(pid);
  const zone = world.zones.find(({ id }) => id === Math.floor(pid / PIDS_OF_ZONE));
  return zone && neighbours(zone).find((neighbour) => neighbour.pid === pid);
}

/** Finds a person on the player's own game server, as people elsewhere are out of reach. */
export function fellowOf({ world, zone }: Player, pid: number): Player | undefined {
  const person = accountOf(world, pid);
  return person?.zone === zone ? person : undefined;
}

/**
 * How long a player's power may be out of date after a change that nobody has told, such as a title that ends. Players
 * differ a little, so that not all are worked out at one moment.
 */
const POWER_LIFETIME = 10 * SECOND;
const spanOf = ({ pid }: Player): number => POWER_LIFETIME * (1 - (pid % 10) / 20);
/** Saved, as it would take a second to work out everybody's power for the first ranking after a restart. */
const reckoned = slice('neighbours.power', (_player: Player) => ({ power: 0, at: 0 }));

/**
 * The power of the line-up. Neighbours have it without a line-up. It is remembered for a while, as lists ask for
 * everybody's all the time. Players who are away keep theirs.
 */
export function powerOf(player: Player): number {
  if (player instanceof Neighbour) return player.power;
  const last = reckoned(player);
  const now = player.world.now();
  if (!last.at || (player.link && Math.abs(now - last.at) > spanOf(player)))
    assign(last, { power: lineUpPower(player), at: now });
  return last.power;
}

/** Notes that a neighbour is online, as one who writes has to be. */
export function visit({ zone, pid }: Neighbour): void {
  saved(zone).visits.set(pid, zone.world.now());
}

/** When a person was last online: now, if they still are. */
export function seenAt(player: Player): number {
  if (player instanceof Neighbour)
    return Math.max(player.presence.seenAt(), saved(player.zone).visits.get(player.pid) ?? 0);
  return player.link ? player.world.now() : player.leftAt || player.createdAt;
}

const recalled = transient((_zone: Zone) => new Map<number, Neighbour>());

export const neighboursFeature = {
  /** Returns the same object each time, so that neighbours can be compared. */
  recall(world, reference) {
    if (!Array.isArray(reference)) return undefined;
    const [pid, stage] = reference;
    const zone = world.zones.find(({ id }) => id === Math.floor(pid / PIDS_OF_ZONE))!;
    const place = pid % PIDS_OF_ZONE;
    const known = recalled(zone);
    const key = stage * PIDS_OF_ZONE + place;
    if (!known.has(key)) known.set(key, new Neighbour(zone, place, new Presence(zone, place), stage));
    return known.get(key);
  },
  countDeed(player, deed) {
    if (deed === 'power') reckoned(player).at = 0;
  },
  // Counts the stage that players have reached at midnight, not when somebody first asks on the next day.
  midnight: (zone) => void frontOn(zone, zone.day),
} satisfies Feature;
