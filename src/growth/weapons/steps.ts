/*
 * Turns weapons that could be woken now into steps of advice, each with its text, picture, gain
 * and a way to the window. The list is empty while weapons are closed and once one has woken.
 */
import { Functions } from '../../config/functions';
import { UI_ID_SHENBING } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { Purse } from '../../player/Purse';
import { gainOfAll } from '../../player/strength';
import { leadTo } from '../../widgets/leadTo';
import { ShenBingData } from './ShenBingData';
import type { ShenBingVo } from './tables';
import { weaponGains, woken } from './together';

/** Advises the first weapon. Later weapons wake and rise by the button that raises the whole team. */
export function weaponSteps(): GrowthStep[] {
  const { shenbingList, hasWoken } = ShenBingData.instance;
  const able = isOpen(Functions.weapons) && !hasWoken ? shenbingList : [];
  // Each weapon is tested against a new purse, so the test of one can't affect the next.
  return able.filter(({ activation }) => new Purse().pay(activation)).map(toWake);
}

const toWake = (weapon: ShenBingVo): GrowthStep => ({
  says: getLanguage(1009202 /* 唤醒{0} */, weapon.name),
  pic: `${weapon.pic}_png`,
  at: Buttons.weapons,
  quality: weapon.quality,
  gain: gainOfAll({}, weaponGains(Object.assign(Object.create(weapon), woken))),
  // `soughtId` is set before the window is opened, so that the window can find it there.
  way() {
    ShenBingData.instance.soughtId = weapon.id;
    leadTo(`1,${UI_ID_SHENBING},0`, 'btn');
  },
});
