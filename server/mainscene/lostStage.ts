import { SPARED_SHARE } from '../../src/mainscene/campaign/rules';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import { callingOf } from '../../src/player/hero/rules';
import { strengthAgainst } from '../../src/player/lineUp/rules';
import { luckOf } from '../battle/battles';
import { isOnField } from '../battle/field';
import { Fight } from '../battle/fight';
import { monsters, scaled, sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { slice, transient } from '../core/feature';
import type { Player } from '../core/player';
import { seeded } from '../core/seeded';
import { type Row, rows } from '../core/tables';
import { type Hero, lineUpPower, rowOf } from '../player/heroes';
import { orderOf } from '../player/lineUp';

// What a team lacks that has lost to the boss of its stage, found by fights that nobody sees.

const stages = rows<Row<typeof BattleVo>>('wf_battle');

/** How many times stronger the foes of the player's stage are for a team that comes so. */
export const daringOf = (player: Player): number =>
  strengthAgainst(orderOf(player), stages.find(player.dungeonId)!.weakness);
/** What the line-up is worth there: less where it comes in the wrong order. */
export const worthOf = (player: Player): number => lineUpPower(player) / daringOf(player);

/** Factors of its power that a team may have to reach. */
const FACTORS = [1, 1.01, 1.02, 1.03, 1.04, 1.06, 1.08, 1.1, 1.13, 1.16, 1.2, 1.25, 1.3, 1.4, 1.5, 1.75, 2];
/** How many times a fight is tried, each with other luck. */
const TRIES_OF_FIGHT = 12;
/** How many of these have to be won, where only chance could still bring a defeat. */
const NEEDED_WINS = 9;
/** How many fights are tried to find out what would have helped. */
const TRIES_FOR_REASON = 5;
/** How much stronger those of one calling are made to see whether that is what was missing. */
const STRONGER_BY = 1.2;

/** What the player's last defeat in the campaign has told; nothing before it. */
const lesson = slice('lostStage', () => ({
  /** The power that wins, in the right order. */
  enough: 0,
  /** The calling that would have helped most: see `callingOf`. */
  lacking: 0,
  /** Percent of their health that the foes had left. */
  foesLeft: 100,
  /** How often the boss has beaten line-ups that come in the wrong order; 0 again once the right one was tried. */
  fooled: 0,
  /** The most that a line-up was worth with which the player has set out against a boss. */
  strongest: 0,
}));

export function lessonOf(player: Player) {
  const { enough, lacking, foesLeft, fooled } = lesson(player);
  return { enough, lacking, foesLeft, fooled };
}

/**
 * Whether the team has grown as much as its last defeat asked for. One that only puts on again what it took off to lose
 * hasn't.
 */
export function hasGrown(player: Player, worth: number): boolean {
  const { enough, strongest } = lesson(player);
  return enough > 0 && worth >= enough && worth > strongest;
}

/** Whether a fight against these foes would only be lost by chance. */
export const isAhead = (player: Player, foes: Side): boolean => wins(player, sideOf(player), foes);

/** The foes of the player's stage, as strong as they are for a team that comes in the present order. */
export const foesOf = (player: Player): Side =>
  monsters(stages.find(player.dungeonId)!.monster_id, { size: daringOf(player) });

/** How much more power wins the next fight in the present order: 0 if it is won as it is. */
export function missingNow(player: Player): number {
  const power = lineUpPower(player);
  if (hasGrown(player, worthOf(player))) return 0;
  const growth = growthToBeat(player, sideOf(player), foesOf(player));
  const most = growth ? power * growth : stages.find(player.dungeonId)!.fighting;
  // What the last defeat has asked for holds.
  const { enough } = lesson(player);
  const asked = enough > power && daringOf(player) === 1 ? Math.min(most, enough) : most;
  return Math.max(0, Math.ceil(asked - power));
}

/** Whether a team that hasn't lost there yet wins the next fight at least as often as it loses. */
export function isEven(player: Player): boolean {
  if (lesson(player).enough) return false;
  return wins(player, sideOf(player), foesOf(player), TRIES_OF_FIGHT / 2);
}

/** A team that is worth that much sets out against the boss of its stage. */
export function setOut(player: Player, worth: number): void {
  const record = lesson(player);
  record.strongest = Math.max(record.strongest, worth);
}

/** These fights take time, and the same ones are asked for again: what is known of the latest. */
const known = transient(() => ({
  /** Whether they are won, by their teams, with each kind of luck that was tried. */
  ends: new Map<number, boolean[]>(),
  /** The place of the factor that was enough the last time. */
  enough: 0,
}));
const MOST_KNOWN = 50;

/** Whether so many kinds of luck win. No more fights are tried than it takes to know that. */
function wins(player: Player, side: Side, foes: Side, needed = NEEDED_WINS): boolean {
  const teams = luckOf(side, foes);
  const { ends } = known(player);
  if (ends.size === MOST_KNOWN && !ends.has(teams)) ends.clear();
  const areWon = ends.get(teams) ?? [];
  ends.set(teams, areWon);
  let [won, lost] = [0, 0];
  while (won < needed && lost <= TRIES_OF_FIGHT - needed) {
    const luck = won + lost;
    if ((areWon[luck] ??= new Fight(side, foes, seeded(luck)).finish())) won++;
    else lost++;
  }
  return won === needed;
}

/** How many times its power a team needs to beat these foes with most kinds of luck; undefined where that is far away. */
function growthToBeat(player: Player, side: Side, foes: Side): number | undefined {
  const last = known(player);
  let [low, high] = [0, FACTORS.length];
  // Mostly little has changed since the last time: so the search begins there, and goes on beside it.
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

export const calling = (hero: Pick<Hero, 'heroId'>): number => callingOf(rowOf(hero).hero_job);

/** The calling whose heroes would have helped most, had they been stronger. */
function lackingIn(side: Side, foes: Side): number {
  const stronger = scaled(side, STRONGER_BY).fighters;
  const leftBy = (lacking: number): number => {
    const fighters = side.fighters.map((fighter, k) => (calling(fighter) === lacking ? stronger[k] : fighter));
    return Array.from({ length: TRIES_FOR_REASON }, (_, luck) => {
      const fight = new Fight({ ...side, fighters }, foes, seeded(luck));
      return fight.finish() ? -fight.own.left : fight.left;
    }).reduce((sum, left) => sum + left);
  };
  const there = [...new Set(side.fighters.filter(({ place }) => isOnField(place)).map(calling))];
  const left = there.map(leftBy);
  return there[left.indexOf(Math.min(...left))];
}

/** The calling whose heroes help most, the stronger they are, against the next leader on the road. */
export function askedByLeader(player: Player): number {
  const leader = stages.all.find(({ id, story_id }) => id >= player.dungeonId && story_id);
  return leader ? lackingIn(sideOf(player), monsters(leader.monster_id)) : 0;
}

/** A team as it has set out: its line-up may change while it fights. */
interface Comers {
  side: Side;
  worth: number;
  daring: number;
}

/**
 * A team has lost to these foes, who are worth `most`: remembers what it lacked. What the last defeat has told holds until
 * the team has grown as much as that asked for.
 */
export function learn(player: Player, { side, worth, daring }: Comers, foes: Side, most: number): void {
  const record = lesson(player);
  record.fooled = daring > 1 ? record.fooled + 1 : 0;
  if (record.enough && worth < record.enough) return;
  // The same foes as the outlook has: fights turn on the last digit of a value.
  const tamed = daring > 1 ? monsters(stages.find(player.dungeonId)!.monster_id) : foes;
  const growth = growthToBeat(player, side, tamed);
  record.enough = growth ? Math.floor(worth * daring * growth) : most;
  record.lacking = lackingIn(side, tamed);
}

/** How near a defeat was, by the share of their health that the foes had left. */
export const noteLeft = (player: Player, left: number): void => void (lesson(player).foesLeft = Math.ceil(100 * left));

export const forget = (player: Player): void =>
  void Object.assign(lesson(player), { enough: 0, lacking: 0, foesLeft: 100, fooled: 0 });

/** What is scarce went to somebody of this calling: where that is what was missing, the team is there sooner. */
export function favour(player: Player, calling: number): void {
  const record = lesson(player);
  if (!record.enough || calling !== record.lacking) return;
  record.enough = Math.floor(record.enough * (1 - SPARED_SHARE));
  record.lacking = 0;
}
