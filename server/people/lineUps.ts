import { companions } from '../../content/tables/campaign';
import { equipId } from '../../content/tables/equipList';
import { assign } from '../../src/engine/assign';
import { FITS_ALL, SLOTS } from '../../src/player/equip/rules';
import type { EquipVo } from '../../src/player/equip/tables';
import { LAST_LEAD } from '../../src/player/hero/rules';
import type { AvancedConsumeVo, RefiningMaxVo, StarConsumeVo, UpVo } from '../../src/player/hero/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import type { Player } from '../core/player';
import { seeded } from '../core/seeded';
import { type Row, rows } from '../core/tables';
import { type Hero, heroRowOf, lineUpPower, sharedGains } from '../player/heroes';
import { openPlaces } from '../player/lineUp';
import { addPiece, type Piece } from '../player/pieces';
import { fightingOf, valuesOf } from '../player/strength';

// Line-ups for accounts that start far into the game: neighbours, and those of testers.

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
const pieceRows = rows<Row<typeof EquipVo>>('equip');
const levels = rows<Row<typeof UpVo>>('hero_level_exp', 'level', 'quality');
const advances = rows<Row<typeof AvancedConsumeVo>>('hero_evolve_consume');
const starSteps = rows<Row<typeof StarConsumeVo>>('hero_star_consume');
const bands = rows<Row<typeof RefiningMaxVo>>('hero_exe_max');

/** Grades of the two heroes whom every player has from the first day. */
const FIRST_GRADES = [3, 3];

const byGrade = new Map<number, number[]>();
function heroesOf(grade: number): number[] {
  let all = byGrade.get(grade);
  if (!all) {
    all = heroRows.all.filter(({ id, quality }) => quality === grade && id > LAST_LEAD).map(({ id }) => id);
    byGrade.set(grade, all);
  }
  return all;
}

/** The heroes who join during the campaign: behind which stage, and their grades. */
const joining = Object.entries(companions).map(([stage, heroId]) => ({
  stage: Number(stage),
  grade: heroRows.find(heroId)?.quality ?? FIRST_GRADES[0],
}));

/**
 * Grades of all heroes who have joined before a stage, the best first. `nth` counts the heroes of the same grade before
 * each.
 */
const companies = new Map<number, { grade: number; nth: number }[]>();
function companyAt(stage: number): { grade: number; nth: number }[] {
  const joined = joining.flatMap((one) => (one.stage < stage ? one.grade : []));
  let company = companies.get(joined.length);
  if (!company) {
    const grades = [...FIRST_GRADES, ...joined].sort((a, b) => b - a);
    company = grades.map((grade, k) => ({ grade, nth: k - grades.indexOf(grade) }));
    companies.set(joined.length, company);
  }
  return company;
}

/**
 * Heroes of a neighbour at a stage, with the grades that the campaign gives by then. Each neighbour has other heroes.
 */
export function teamAt(stage: number, pid: number, roleid: number): number[] {
  const firsts = new Map<number, number>();
  const team = companyAt(stage).map(({ grade, nth }) => {
    const all = heroesOf(grade);
    if (!nth) firsts.set(grade, Math.floor(seeded(pid * 10 + grade)() * all.length));
    return all[(firsts.get(grade)! + nth) % all.length];
  });
  return [roleid, ...team];
}

/** How much the power of a hero and a peer may differ, as a share. */
const MOST_DIFFERENCE = 0.08;

/**
 * Other heroes with the same grades and growth, each about as strong as the one in the same place. For sides that only
 * differ in who fights.
 */
export function peers(heroes: Hero[], random: () => number): Hero[] {
  const met = new Set(heroes.map(({ heroId }) => heroId));
  return heroes.map((hero) => {
    const others = heroesOf(heroRowOf(hero).quality).flatMap((heroId) =>
      met.has(heroId) ? [] : [{ ...hero, heroId }],
    );
    const distance = (other: Hero) => Math.abs(fightingOf(valuesOf(other)) / fightingOf(valuesOf(hero)) - 1);
    const close = others.filter((other) => distance(other) < MOST_DIFFERENCE);
    // A line-up that has nearly all heroes of a grade leaves none, so some come again.
    const peer = close[Math.floor(random() * close.length)] ?? others[0] ?? hero;
    met.add(peer.heroId);
    return peer;
  });
}

/** The level that neighbours have at a stage. */
export const levelAt = (stage: number): number => Math.max(1, Math.round(Math.min(12, stage / 2) + 0.145 * stage));

/** Lines up as many of these heroes as there are places, and grows them until the line-up has that power. */
export function lineUpFor(player: Player, all: Hero[], power: number): void {
  const places = openPlaces(player);
  const heroes = all.slice(0, places.length);
  for (const [k, hero] of heroes.entries()) hero.teamPos = places[k];
  const worn = heroes.flatMap((hero, k) => equip(player, hero, k));
  player.world.notify('dress', player);
  const rooms = heroes.map((hero) => roomFor(hero, player.level));
  const shared = sharedGains(player);
  // Heroes take turns at each step, so that all grow evenly.
  const excess = (share: number): number => {
    for (const [k, hero] of heroes.entries()) growHero(hero, rooms[k], share, k / heroes.length);
    for (const [k, piece] of worn.entries()) growPiece(piece, share, k / worn.length);
    // A logarithm, as each step adds a share of what is there already.
    return Math.log(lineUpPower(player, shared) / power);
  };
  let [low, high] = [0, 1];
  let [above, below] = [excess(high), excess(low)];
  if (above < 0) excess(high);
  // Searches by false position. The end that stays counts half each time, so a few steps are enough.
  for (let looks = 0; looks < 10 && below < 0 && above > 0; looks++) {
    const share = low - (below * (high - low)) / (above - below);
    const found = excess(share);
    if (Math.abs(found) < 0.01) return;
    if (found < 0) [low, below, above] = [share, found, above / 2];
    else [high, above, below] = [share, found, below / 2];
  }
}

/** Gives a hero what everybody wears at that stage. The first heroes get sets a little earlier than the others. */
function equip(player: Player, hero: Hero, place: number): Piece[] {
  const stage = player.past;
  const tier = Math.min(10, Math.ceil(stage / 120));
  const hasSet = stage > 300 + place * 60;
  const grade = hasSet ? 6 : stage < 40 ? 3 : stage < 200 ? 4 : 5;
  const mold = hasSet ? heroRowOf(hero).e_mold || 1 : FITS_ALL;
  return SLOTS.slice(0, Math.max(0, stage - 8)).map((slot) => {
    const piece = addPiece(player, equipId(grade, tier, mold, slot));
    piece.belongPid = hero.id;
    return piece;
  });
}

type Room = Pick<Hero, 'level' | 'stages' | 'star' | 'hpLtCnt'>;

/** The most that an account of that level can have done to grow a hero. */
function roomFor(hero: Hero, level: number): Room {
  const { quality } = heroRowOf(hero);
  const can = <R extends { quality?: number; lord_level?: number }>(all: readonly R[]): R | undefined =>
    all.findLast((row) => (row.quality || quality) === quality && row.lord_level! <= level);
  return {
    level,
    stages: can(advances.all)?.level ?? 0,
    star: can(starSteps.all)?.level ?? 0,
    hpLtCnt: can(bands.all)?.hp_max ?? 0,
  };
}

/**
 * How early each kind of growth comes: levels first, gems and training last, as `npm run balance` has shown. A low
 * number is early.
 */
const paces = { level: 0.1, stages: 0.4, star: 0.8, refining: 1.6, slow: 4.5 };

/**
 * Grows a hero to a share of all that is possible, in whole steps. `ahead` is how much of the next step is done
 * already.
 */
function growHero(hero: Hero, room: Room, share: number, ahead: number): void {
  const part = (most: number, pace: number) => Math.floor(most * share ** pace + ahead);
  hero.level = 1 + part(room.level - 1, paces.level);
  // A hero needs an advance for some levels.
  const needed = levels.find(hero.level, heroRowOf(hero).quality)?.evolve_level ?? 0;
  hero.stages = Math.max(needed, part(room.stages, paces.stages));
  hero.star = part(room.star, paces.star);
  const trained = part(room.hpLtCnt, paces.slow);
  assign(hero, { atkLtCnt: trained, defLtCnt: trained, mdefLtCnt: trained, hpLtCnt: trained });
}

function growPiece(piece: Piece, share: number, ahead: number): void {
  const { level_max, refine_max, star_max, gem_max } = pieceRows.find(piece.itemId)!;
  const part = (most: number, pace = 1) => Math.floor(most * share ** pace + ahead);
  piece.enhanceLv = part(level_max);
  piece.refiningLv = part(refine_max, paces.refining);
  piece.startLv = part(star_max / 2);
  const gem = part(gem_max, paces.slow);
  piece.jewels = [0, gem, gem, gem, gem].join(';');
}
