/*
 * Works out what better equipment would bring a hero, and turns that into advice with a way to the
 * hero's window. equipSteps collects the better pieces of each fighter, and gainByWearing rates
 * them together as one change.
 */
import { UI_ID_ROLE } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { RoleData } from '../RoleData';
import { Fighter, fighters, piecesOf, wornOf } from '../strength';
import { EquipData, type Piece } from './EquipData';
import { heirTo } from './EquipHeirData';

/** Power that a hero gains by putting pieces on. The pieces inherit the levels of those that they replace. */
export function gainByWearing(better: readonly Piece[], id: number): number {
  const hero = RoleData.instance.getHero(id);
  if (!hero || !better.length) return 0;
  // A hero who is not among the fighters still gets a rating, from a Fighter built for this call.
  const fighter = fighters().find((fighter) => fighter.hero.id === id) ?? new Fighter(hero);
  // Keyed by type, so a better piece displaces the worn one of its slot, after heirTo has received
  // both.
  const worn = new Map(piecesOf(id).map((piece) => [piece.type, piece]));
  for (const piece of better) worn.set(piece.type, heirTo(worn.get(piece.type), piece));
  return fighter.gain({ worn: wornOf([...worn.values()]) });
}

/** Advises players to put better pieces on. */
export const equipSteps = (): GrowthStep[] =>
  fighters().flatMap(({ hero }) => {
    const better = EquipData.instance.getBetterEquips(hero.id).map((id) => EquipData.instance.getEquip(id)!);
    if (!better.length) return [];
    return {
      says: getLanguage(1008704 /* {0}换装备 */, hero.name),
      ...portraitOf(hero),
      at: 'heroes',
      gain: gainByWearing(better, hero.id),
      way: () => visitHero(UI_ID_ROLE, 0, hero.id, 'growBtn'),
    };
  });
