import { SPARED_SHARE } from '../../src/mainscene/campaign/rules';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import { callingOf } from '../../src/player/hero/rules';
import { strengthAgainst } from '../../src/player/lineUp/rules';
import { luckOf } from '../battle/battles';
import { isOnField } from '../battle/field';
import { Fight } from '../battle/fight';
import { monsters, muster, scaled, sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { slice, transient } from '../core/feature';
import type { Player } from '../core/player';
import { seeded, seedOf } from '../core/seeded';
import { type Row, rows } from '../core/tables';
import { type Hero, heroRowOf, lineUpPower } from '../player/heroes';
import { orderOf } from '../player/lineUp';

// Finds out what a team lacks that has lost to the boss of its stage. For this it tries fights that nobody sees.

const stages = rows<Row<typeof BattleVo>>('wf_battle');

/** Factor of the foes' strength at the player's stage. It is above 1 if the line-up doesn't fit their weakness. */
export const daringOf = (player: Player): number =>
  strengthAgainst(orderOf(player), stages.find(player.dungeonId)!.weakness);
/** The power of the line-up, divided by `daringOf`. */
export const worthOf = (player: Player): number => lineUpPower(player) / daringOf(player);

/** How many times its power a team may need. These factors are tried. */
const FACTORS = [1, 1.01, 1.02, 1.03, 1.04, 1.06, 1.08, 1.1, 1.13, 1.16, 1.2, 1.25, 1.3, 1.4, 1.5, 1.75, 2];
/** How many times a fight is tried, each time with other luck. */
const TRIES_OF_FIGHT = 12;
/** How many of these tries must be won, so that only bad luck can lose the real fight. */
const NEEDED_WINS = 9;
/** How many fights are tried for each calling to find out what would have helped. */
const TRIES_FOR_REASON = 5;
/** Factor of the strength of one calling's heroes, to see whether they were what the team lacked. */
const STRONGER_BY = 1.2;

/** What the player's last defeat in the campaign has shown. Empty if there was none at this stage. */
const saved = slice('lostStage', () => ({
  /** The power that wins, if the line-up fits the foes' weakness. */
  enough: 0,
  /** The calling whose heroes would have helped most: see `callingOf`. */
  lacking: 0,
  /** Percent of their health that the foes had left. */
  foesLeft: 100,
  /** How often in a row the player has lost with a line-up that doesn't fit the boss's weakness. */
  fooled: 0,
  /** The highest `worthOf` a line-up with which the player has fought a boss. */
  strongest: 0,
}));

export function lessonOf(player: Player) {
  const { enough, lacking, foesLeft, fooled } = saved(player);
  return { enough, lacking, foesLeft, fooled };
}

/**
 * Whether the team has grown as much as its last defeat asked for. Taking equipment off to lose, and putting it on
 * again, doesn't count.
 */
export function hasGrown(player: Player, worth: number): boolean {
  const { enough, strongest } = saved(player);
  return enough > 0 && worth >= enough && worth > strongest;
}

/** Whether the team would lose against these foes only by bad luck. */
export const isAhead = (player: Player, foes: Side): boolean => wins(player, sideOf(player), foes);

/**
 * How a fight against these foes would end. `missing` is the power that the team still needs, and `isNarrow` says that
 * it would win at least every second time.
 */
export function outlookOn(player: Player, foes: Side): { missing: number; isNarrow: boolean } {
  const { side, power } = muster(player);
  if (wins(player, side, foes)) return { missing: 0, isNarrow: false };
  if (isDueAgainst(player, foes, side)) return { missing: 0, isNarrow: true };
  const growth = growthToBeat(player, side, foes) ?? FACTORS.at(-1)!;
  return { missing: Math.ceil(power * (growth - 1)), isNarrow: false };
}
/** Whether the team would win at least every second time. */
export const isDueAgainst = (player: Player, foes: Side, side = sideOf(player)): boolean =>
  wins(player, side, foes, TRIES_OF_FIGHT / 2);

/** The foes of the player's stage, with the strength that they have against the present line-up. */
export const foesOf = (player: Player, daring = daringOf(player)): Side =>
  monsters(stages.find(player.dungeonId)!.monster_id, { size: daring });

/**
 * How much more power the present line-up needs to win the next fight; 0 if it is strong enough. `isEven` says that it
 * would win at least every second time even so. That is only told to teams that haven't lost there yet.
 */
export function outlookNow(player: Player): { missing: number; isEven: boolean } {
  const daring = daringOf(player);
  const { side, power } = muster(player);
  if (hasGrown(player, power / daring)) return { missing: 0, isEven: false };
  const foes = foesOf(player, daring);
  const growth = growthToBeat(player, side, foes);
  const most = growth ? power * growth : stages.find(player.dungeonId)!.fighting;
  // The player may have been told a lower number after the last defeat. The lower number holds.
  const { enough } = saved(player);
  const asked = enough > power && daring === 1 ? Math.min(most, enough) : most;
  const missing = Math.max(0, Math.ceil(asked - power));
  return { missing, isEven: missing > 0 && !enough && isDueAgainst(player, foes, side) };
}

/** Remembers the worth of a line-up that begins a fight against the boss of its stage. */
export function setOut(player: Player, worth: number): void {
  const record = saved(player);
  record.strongest = Math.max(record.strongest, worth);
}

/** Results of the latest fights. They are remembered, as fights take time and the same ones are asked for again. */
const known = transient(() => ({
  /** For each pair of teams, whether the fight is won, by the seed of its luck. */
  ends: new Map<number, boolean[]>(),
  /** Index of the factor that was enough the last time. */
  enough: 0,
  /** The last answer of `askedByLeader`, and the teams to which it belongs. */
  leader: { teams: 0, calling: 0 },
  /** All seeds that are tried. Those that were lost last come first, as a similar team mostly loses with them again. */
  seeds: Array.from({ length: TRIES_OF_FIGHT }, (_, seed) => seed),
}));
const MOST_KNOWN = 50;

/** Whether the team wins with at least `needed` of the seeds. Stops as soon as that is decided. */
function wins(player: Player, side: Side, foes: Side, needed = NEEDED_WINS): boolean {
  const teams = luckOf(side, foes);
  const record = known(player);
  const { ends, seeds } = record;
  if (ends.size === MOST_KNOWN && !ends.has(teams)) ends.clear();
  const areWon = ends.get(teams) ?? [];
  ends.set(teams, areWon);
  const [won, lost]: [number[], number[]] = [[], []];
  for (const seed of seeds) {
    if (won.length === needed || lost.length > TRIES_OF_FIGHT - needed) break;
    const isWon = (areWon[seed] ??= new Fight(side, foes, seeded(seed)).finish());
    (isWon ? won : lost).push(seed);
  }
  record.seeds = [...lost, ...seeds.filter((seed) => !lost.includes(seed))];
  return won.length === needed;
}

/** How many times its power a team needs to beat these foes with most seeds. Undefined if no factor is enough. */
function growthToBeat(player: Player, side: Side, foes: Side): number | undefined {
  const last = known(player);
  let [low, high] = [0, FACTORS.length];
  // A binary search. It begins at the last result, as mostly little has changed since then.
  let next = Math.min(last.enough, high - 1);
  for (let looks = 1; low < high; looks++) {
    const isEnough = wins(player, scaled(side, FACTORS[next]), foes);
    if (isEnough) high = next;
    else low = next + 1;
    next = looks > 1 ? Math.floor((low + high) / 2) : isEnough ? high - 1 : low;
  }
  last.enough = low;
  return FACTORS[low];
}

export const callingOfHero = (hero: Pick<Hero, 'heroId'>): number => callingOf(heroRowOf(hero).hero_job);

/** The calling whose heroes would have helped most, if they had been stronger. */
function lackingIn(side: Side, foes: Side): number {
  const stronger = scaled(side, STRONGER_BY).fighters;
  const leftBy = (lacking: number): number => {
    const fighters = side.fighters.map((fighter, k) => (callingOfHero(fighter) === lacking ? stronger[k] : fighter));
    return Array.from({ length: TRIES_FOR_REASON }, (_, luck) => {
      const fight = new Fight({ ...side, fighters }, foes, seeded(luck));
      return fight.finish() ? -fight.own.left : fight.left;
    }).reduce((sum, left) => sum + left);
  };
  const there = [...new Set(side.fighters.filter(({ place }) => isOnField(place)).map(callingOfHero))];
  const left = there.map(leftBy);
  return there[left.indexOf(Math.min(...left))];
}

/** The calling whose heroes would help most against the next leader of the campaign, if they were stronger. */
export function askedByLeader(player: Player): number {
  const leader = stages.all.find(({ id, story_id }) => id >= player.dungeonId && story_id);
  if (!leader) return 0;
  const record = known(player);
  const [side, foes] = [sideOf(player), monsters(leader.monster_id)];
  const teams = seedOf([side.fighters, side.beasts, leader.id]);
  if (record.leader.teams !== teams) record.leader = { teams, calling: lackingIn(side, foes) };
  return record.leader.calling;
}

/** A team as it has begun the fight. The player's line-up may change while it fights. */
interface Comers {
  side: Side;
  worth: number;
  daring: number;
}

/**
 * Remembers what a team lacked that has lost to these foes. `most` is the power that is told if no factor is enough.
 * The result stays, also after further defeats, until the team has grown as much as it asks for.
 */
export function learnFromDefeat(player: Player, { side, worth, daring }: Comers, foes: Side, most: number): void {
  const record = saved(player);
  record.fooled = daring > 1 ? record.fooled + 1 : 0;
  if (record.enough && worth < record.enough) return;
  // Takes the foes at their usual strength, exactly as `missingNow` does. A fight can depend on the last digit of a value.
  const tamed = daring > 1 ? monsters(stages.find(player.dungeonId)!.monster_id) : foes;
  const growth = growthToBeat(player, side, tamed);
  record.enough = growth ? Math.floor(worth * daring * growth) : most;
  record.lacking = lackingIn(side, tamed);
}

/** Remembers how near the defeat was: the percentage of health that the foes had left. */
export const noteLeft = (player: Player, left: number): void => void (saved(player).foesLeft = Math.ceil(100 * left));

export const forgetDefeat = (player: Player): void =>
  void Object.assign(saved(player), { enough: 0, lacking: 0, foesLeft: 100, fooled: 0 });

/**
 * The player has spent rare materials on heroes of this calling. A team that lacked the calling needs less power now.
 */
export function noteFavoured(player: Player, calling: number): void {
  const record = saved(player);
  if (!record.enough || calling !== record.lacking) return;
  record.enough = Math.floor(record.enough * (1 - SPARED_SHARE));
  record.lacking = 0;
}
