import { UI_ID_ROLE } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { type Fighter, fighters, piecesOf, wornOf } from '../strength';
import { EquipData, type Piece } from './EquipData';
import { heirTo } from './EquipHeirData';

/** Power that a fighter gains by putting pieces on, which inherit from those that they replace. */
export function gainOf(better: readonly Piece[], fighter: Fighter): number {
  const worn = new Map(piecesOf(fighter.hero.id).map((piece) => [piece.type, piece]));
  for (const piece of better) worn.set(piece.type, heirTo(worn.get(piece.type), piece));
  return fighter.gain({ worn: wornOf([...worn.values()]) });
}

/** Steps to something better to wear. */
export const equipSteps = (): GrowthStep[] =>
  fighters().flatMap((fighter) => {
    const { hero } = fighter;
    const better = EquipData.instance.getBetterEquips(hero.id).map((id) => EquipData.instance.getEquip(id)!);
    if (!better.length) return [];
    return {
      says: getLanguage(1008704 /* {0}换装备 */, hero.name),
      ...portraitOf(hero),
      at: 'heroes',
      gain: gainOf(better, fighter),
      way: () => visitHero(UI_ID_ROLE, 0, hero.id, 'btn0'),
    };
  });
