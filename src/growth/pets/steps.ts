/*
 * Turns each pet in the bag into a suggestion to activate it, as long as pets are open and the
 * player has none. A suggestion carries its text, picture and expected gain, and `way` leads the
 * player to the pet in the window.
 */
import { Functions } from '../../config/functions';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { assign } from '../../engine/assign';
import { gainOfAll } from '../../player/strength';
import { leadTo } from '../../widgets/leadTo';
import { ShenChongData } from './ShenChongData';
import { ShenChongDefinition, type ShenChongVo } from './tables';
import { joined, petGains } from './together';

/** Advises the first pet. Later pets join and rise by the button that raises the whole team. */
export function petSteps(): GrowthStep[] {
  const { shenChList, shenChBagList } = ShenChongData.instance;
  return isOpen(Functions.pets) && !shenChList.length ? shenChBagList.map(toJoin) : [];
}

/**
 * For the gain, `joined` is laid over an object that inherits from the pet, so the pet itself
 * stays unchanged.
 */
const toJoin = (pet: ShenChongVo): GrowthStep => ({
  says: getLanguage(1009205 /* 激活{0} */, pet.name),
  pic: `${pet.pic}_png`,
  at: Buttons.pets,
  quality: pet.quality,
  gain: gainOfAll({}, petGains([Object.assign(Object.create(pet), joined)])),
  way() {
    const { group, itemId } = pet;
    const place = ShenChongDefinition.instance.getType(group).findIndex((one) => one.itemId === itemId);
    // The choice has to be set before `leadTo` opens the window. Places count from 1, so index 2
    // becomes place 3.
    assign(ShenChongData.instance, { anNiu2: group, anNiu3: place + 1 });
    leadTo(`1,${UI_ID_SHENCHONG},0`, 'btn1');
  },
});
