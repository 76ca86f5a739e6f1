import { UI_ID_ROLE } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { fighters, piecesOf, wornOf } from '../strength';
import { EquipData, type Piece } from './EquipData';

/** Something better to wear. Whatever has grown stays behind: a better kind alone is no gain. */
export const equipSteps = (): GrowthStep[] =>
  fighters().flatMap((fighter) => {
    const { hero } = fighter;
    const better = EquipData.instance.getBetterEquips(hero.id).map((id) => EquipData.instance.getEquip(id)!);
    if (!better.length) return [];
    const isReplaced = ({ type }: Piece) => better.some((piece) => piece.type === type);
    const worn = [...piecesOf(hero.id).filter((piece) => !isReplaced(piece)), ...better];
    return {
      says: getLanguage(1008704 /* {0}换装备 */, hero.name),
      ...portraitOf(hero),
      gain: fighter.gain({ worn: wornOf(worn) }),
      way: () => visitHero(UI_ID_ROLE, 0, hero.id, 'btn0'),
    };
  });
