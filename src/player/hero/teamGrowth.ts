import { entriesOf } from '../../config/formats/entries';
import { Functions } from '../../config/functions';
import { nextTraining, raiseEvenly, trainings } from '../../config/growth';
import { isOpen } from '../../core/feature';
import { EquipData, type Piece } from '../equip/EquipData';
import { gemsOf } from '../equip/EquipGrowth';
import { EquipjewelDefinition, EquipReiningDefinition, EquipUpDefinition } from '../equip/tables';
import { Purse } from '../Purse';
import { RoleData } from '../RoleData';
import { fighters, grownOf, piecesOf, wornOf } from '../strength';
import type { HeroVo } from './HeroVo';
import {
  AvancedConsumeDefinition,
  RefiningDefinition,
  RefiningMaxDefinition,
  StarConsumeDefinition,
  UpDefinition,
} from './tables';

const SOCKETS = [1, 2, 3, 4];

function advance(hero: HeroVo, purse: Purse): boolean {
  const next = AvancedConsumeDefinition.instance.find(hero.stages + 1, hero.quality);
  // What takes another hero is left to the player.
  if (!next || next.consume_card > 0 || next.lord_level > RoleData.instance.level) return false;
  if (!purse.pay(next.consume)) return false;
  hero.stages++;
  return true;
}

/** A level, or the advance that it waits for. */
function goOn(hero: HeroVo, purse: Purse): boolean {
  const { exp = 0, evolve_level = 0 } = UpDefinition.instance.find(hero.level, hero.quality) ?? {};
  if (hero.stages < evolve_level) return advance(hero, purse);
  if (!exp || hero.level >= RoleData.instance.level || !purse.pay('[hero_exp:-1:1]', exp)) return false;
  hero.level++;
  return true;
}

/** A whole star. Every stone is a point, and some may be there already. */
export function riseStar(hero: HeroVo, purse: Purse): boolean {
  const next = StarConsumeDefinition.instance.find(hero.star + 1);
  if (!next || next.lord_level > RoleData.instance.level) return false;
  const [coding, stone] = entriesOf(next.consume)[0] ?? [];
  if (!purse.pay(`[${coding}:${stone}:1]`, next.blessing - hero.starExp)) return false;
  hero.star++;
  hero.starExp = 0;
  return true;
}

/** The next of the four values, in turn. */
function train(hero: HeroVo, purse: Purse): boolean {
  const kind = nextTraining(hero);
  const [count, limit] = trainings[kind];
  const most = RefiningMaxDefinition.instance.getVo(hero.quality, RoleData.instance.level);
  if (most && hero[count] >= most[limit]) return false;
  if (!purse.pay(RefiningDefinition.instance.find(kind + 1)?.consume)) return false;
  hero[count]++;
  return true;
}
const trained = (hero: HeroVo): number => trainings.reduce((sum, [count]) => sum + hero[count], 0);

/** Takes a step of a piece, whose price is paid as many times as the level that it leads to. */
const payStep = (purse: Purse, price: string | undefined, level: number): boolean =>
  purse.pay(price?.split(';')[0], level + 1);

function enhance(piece: Piece, purse: Purse): boolean {
  const { type, quality, enhanceLv, level_max } = piece;
  if (enhanceLv >= Math.min(level_max, RoleData.instance.level * 2)) return false;
  if (!payStep(purse, EquipUpDefinition.instance.find(type, quality)?.cost, enhanceLv)) return false;
  piece.enhanceLv++;
  return true;
}
function refine(piece: Piece, purse: Purse): boolean {
  const { type, quality, refiningLv, refine_max } = piece;
  if (refiningLv >= refine_max) return false;
  if (!payStep(purse, EquipReiningDefinition.instance.find(type, quality)?.cost, refiningLv)) return false;
  piece.refiningLv++;
  return true;
}

interface Gem {
  piece: Piece;
  socket: number;
  level: number;
}
function cut(gem: Gem, purse: Purse): boolean {
  if (gem.level >= gem.piece.gem_max) return false;
  if (!payStep(purse, EquipjewelDefinition.instance.find(gem.socket)?.cost, gem.level)) return false;
  gem.level++;
  return true;
}

/** To try steps on: the record itself stays as it is. */
export const copyOf = <T extends object>(record: T): T => Object.create(record);
const byId = (a: { id: number }, b: { id: number }): number => a.id - b.id;

/** How many stars the line-up would get by that button. */
export function starsOfTeam(): number {
  const [purse, heroes] = [new Purse(), fighters().map(({ hero }) => copyOf(hero))];
  const stars = () => heroes.reduce((sum, { star }) => sum + star, 0);
  const before = stars();
  raiseEvenly(
    heroes,
    ({ star }) => star,
    (hero) => riseStar(hero, purse),
  );
  return stars() - before;
}

/** Power that the line-up gains when it takes every step that it can pay, by the one button for it. */
export function gainOfTeam(): number {
  const purse = new Purse();
  const taken = new Set<Piece>();
  const team = [...fighters()]
    .sort((a, b) => byId(a.hero, b.hero))
    .map((fighter) => {
      const worn = piecesOf(fighter.hero.id);
      const dressing = EquipData.instance.dressing(fighter.hero, worn, taken);
      for (const piece of dressing) taken.add(piece);
      return { fighter, hero: copyOf(fighter.hero), pieces: [...worn, ...dressing].sort(byId).map(copyOf) };
    });
  const heroes = team.map(({ hero }) => hero);
  const worn = team.flatMap(({ pieces }) => pieces);

  const raise = <T>(all: T[], at: (one: T) => number, step: (one: T, purse: Purse) => boolean, gate?: number): void => {
    if (!gate || isOpen(gate)) raiseEvenly(all, at, (one) => step(one, purse));
  };
  raise(heroes, ({ level }) => level, goOn);
  raise(heroes, ({ stages }) => stages, advance);
  raise(heroes, ({ star }) => star, riseStar, Functions.heroStars);
  raise(heroes, trained, train, Functions.training);
  raise(worn, ({ enhanceLv }) => enhanceLv, enhance, Functions.enhancing);
  raise(worn, ({ refiningLv }) => refiningLv, refine, Functions.refining);
  const gems = worn.flatMap((piece) => gemsOf(piece).map((level, k): Gem => ({ piece, socket: SOCKETS[k], level })));
  raise(gems, ({ level }) => level, cut, Functions.gems);
  for (const piece of worn) {
    const levels = gems.filter((gem) => gem.piece === piece).map(({ level }) => level);
    piece.jewels = [piece.jewels.split(';')[0], ...levels].join(';');
  }
  return team.reduce(
    (sum, { fighter, hero, pieces }) => sum + fighter.gain({ grown: grownOf(hero), worn: wornOf(pieces) }),
    0,
  );
}
