import { UI_ID_EQUIP, UI_ID_ROLE } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { RoleData } from '../RoleData';
import { canEnhance, EquipData, type Piece } from './EquipData';

/** So many levels for each of four pieces, which are paid one after the other. */
const [MANY, PIECES] = [10, 4];

/** Something better to wear, and enhancing what is worn. */
export function equipSteps(): GrowthStep[] {
  const equips = EquipData.instance;
  return RoleData.instance.onRearHeroList.flatMap((hero) => {
    const { id, name, nextSteps } = hero;
    const worn = equips.onEquipList.filter(({ belongPid }) => belongPid === id);
    const canEnhanceAll = worn.length > 0 && worn.every((piece) => canEnhance(piece, MANY * PIECES));
    return [
      {
        says: getLanguage(1008704 /* {0}换装备 */, name),
        ...portraitOf(hero),
        gain: betterBy(id) * (nextSteps?.rate ?? 1),
        way: () => visitHero(UI_ID_ROLE, 0, id),
      },
      {
        says: getLanguage(1008705 /* {0}强化装备 */, name),
        ...portraitOf(hero),
        gain: canEnhanceAll ? (nextSteps?.enhancing ?? 0) : 0,
        way: () => visitHero(UI_ID_EQUIP, 0, id),
      },
    ];
  });
}

/** Power of what the hero would put on, above that of what comes off. */
function betterBy(hero: number): number {
  const equips = EquipData.instance;
  const power = (piece: Piece | undefined) => piece?.getZdl() ?? 0;
  return equips
    .getBetterEquips(hero)
    .map((id) => equips.getEquip(id)!)
    .reduce((sum, piece) => sum + power(piece) - power(equips.getHeroEquip(hero, piece.type)), 0);
}
