import { Functions } from '../../config/functions';
import { nextTraining, raiseEvenly, trainings } from '../../config/growth';
import { isRaisedTogether } from '../../config/together';
import { isOpen } from '../../core/feature';
import { sharedFood } from '../../growth/pets/together';
import { sharedStones } from '../../growth/weapons/together';
import { EquipData, type Piece } from '../equip/EquipData';
import { gemsOf } from '../equip/EquipGrowth';
import { SOCKETS } from '../equip/rules';
import { pieceRules } from '../equip/tables';
import { costOf, FormationData } from '../lineUp/FormationData';
import { Purse, timesTaken } from '../Purse';
import { type Fighter, fighters, formationsWith, grownOf, moreOfAll, piecesOf, total, wornOf } from '../strength';
import type { HeroVo } from './HeroVo';
import { needsAdvance } from './rules';
import { heroRules } from './tables';

function advance(hero: HeroVo, purse: Purse): boolean {
  if (!isOpen(Functions.breakthrough)) return false;
  const cost = heroRules.advance(hero, hero.quality, purse.lord);
  // Advances that use up another hero are the player's choice.
  if (cost.takesHero || !purse.take(cost)) return false;
  hero.stages++;
  return true;
}

export function riseLevel(hero: HeroVo, purse: Purse): boolean {
  if (!purse.take(heroRules.level(hero, hero.quality, purse.lord))) return false;
  hero.level++;
  return true;
}

/** Takes a level, or the advance that the next level needs. */
const goOn = (hero: HeroVo, purse: Purse): boolean =>
  (heroRules.level(hero, hero.quality, purse.lord) === needsAdvance ? advance : riseLevel)(hero, purse);

/** Takes a whole star. */
export function riseStar(hero: HeroVo, purse: Purse): boolean {
  if (!purse.take(heroRules.star(hero, purse.lord))) return false;
  hero.star++;
  hero.starExp = 0;
  return true;
}

/** Trains the next of the four values. */
function train(hero: HeroVo, purse: Purse): boolean {
  if (!purse.take(heroRules.training(hero, hero.quality, purse.lord))) return false;
  hero[trainings[nextTraining(hero)][0]]++;
  return true;
}
const trained = (hero: HeroVo): number => trainings.reduce((sum, [count]) => sum + hero[count], 0);

function enhance(piece: Piece, purse: Purse): boolean {
  if (!purse.take(pieceRules.enhancing(piece, piece.enhanceLv, purse.lord))) return false;
  piece.enhanceLv++;
  return true;
}
function refine(piece: Piece, purse: Purse): boolean {
  if (!purse.take(pieceRules.refining(piece, piece.refiningLv))) return false;
  piece.refiningLv++;
  return true;
}

interface Gem {
  piece: Piece;
  socket: number;
  level: number;
}
function cut(gem: Gem, purse: Purse): boolean {
  if (!purse.take(pieceRules.gem(gem.piece, gem.level, gem.socket))) return false;
  gem.level++;
  return true;
}

/** A copy to try steps out. The record itself stays as it is. */
export const trialCopy = <T extends object>(record: T): T => Object.create(record);
const byId = (a: { id: number }, b: { id: number }): number => a.id - b.id;

/**
 * A hero who would get all materials of a kind: the steps that the materials pay for, and the power that these steps
 * bring.
 */
export interface Favoured {
  fighter: Fighter;
  steps: number;
  gain: number;
}
const gainAs = (fighter: Fighter, then: HeroVo): number => fighter.gain({ grown: grownOf(then) });

/**
 * For each hero of the line-up, the steps if no other hero got any of the materials. Heroes who could take no step are
 * left out.
 */
const alone = (step: (hero: HeroVo, purse: Purse) => boolean): Favoured[] =>
  fighters().flatMap((fighter) => {
    const [then, purse] = [trialCopy(fighter.hero), new Purse()];
    const steps = timesTaken(() => step(then, purse));
    return steps ? { fighter, steps, gain: gainAs(fighter, then) } : [];
  });

/** The heroes who could rise by stones for stars. */
export const favourites = (): Favoured[] => alone(riseStar);
/** The heroes who could rise by pills for training. There are none as long as the player has stones for stars. */
export const pupils = (): Favoured[] => (isOpen(Functions.training) && !favourites().length ? alone(train) : []);

/** The power that the stones bring if all heroes share them. */
export function gainOfSharing(): number {
  const purse = new Purse();
  const team = fighters().map((fighter) => ({ fighter, hero: trialCopy(fighter.hero) }));
  raiseEvenly(
    team,
    ({ hero }) => hero.star,
    ({ hero }) => riseStar(hero, purse),
  );
  return team.reduce((sum, { fighter, hero }) => sum + gainAs(fighter, hero), 0);
}

/**
 * Power that the line-up gains by the button that raises everything. `more` lists goods that the player doesn't have
 * yet.
 */
export function gainOfTeam(more = ''): number {
  const purse = new Purse(more);
  const taken = new Set<Piece>();
  const team = [...fighters()]
    .sort((a, b) => byId(a.hero, b.hero))
    .map((fighter) => {
      const worn = piecesOf(fighter.hero.id);
      const dressing = EquipData.instance.dressing(fighter.hero, worn, taken);
      for (const piece of dressing) taken.add(piece);
      return { fighter, hero: trialCopy(fighter.hero), pieces: [...worn, ...dressing].sort(byId).map(trialCopy) };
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
  const shared = total(moreOfAll(...sharedStones(purse)), moreOfAll(...sharedFood(purse)));
  const levels = formationsBy(purse);
  return team.reduce(
    (sum, { fighter, hero, pieces }) =>
      sum + fighter.gain({ grown: grownOf(hero), worn: wornOf(pieces), formations: formationsWith(levels) }, shared),
    0,
  );
}

/** Power that goods would bring if the player had them, or undefined if they bring none. */
export const gainByGoods = (goods: string): number | undefined =>
  (isRaisedTogether() && gainOfTeam(goods) - gainOfTeam()) || undefined;

/** The levels that the purse can pay for, by formation. */
function formationsBy(purse: Purse): Record<number, number> {
  const tactics = FormationData.instance;
  const able = isOpen(Functions.formations) ? tactics.list0.filter((formation) => tactics.isUnlocked(formation)) : [];
  const levels = Object.fromEntries(able.map(({ id, level }) => [id, level]));
  raiseEvenly(
    able,
    ({ id }) => levels[id],
    (formation) => {
      const isPaid = purse.take(costOf(formation, levels[formation.id]));
      if (isPaid) levels[formation.id]++;
      return isPaid;
    },
  );
  return levels;
}
