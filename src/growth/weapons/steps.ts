import { Functions } from '../../config/functions';
import type { Values } from '../../config/growth';
import { UI_ID_SHENBING } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { levelInReach, Purse } from '../../player/Purse';
import { gainOfAll, minus, total } from '../../player/strength';
import { leadTo } from '../../widgets/pointOut';
import type { Track } from './rules';
import { ShenBingData } from './ShenBingData';
import { levelNames, type ShenBingVo } from './tables';
import { gainsOf, woken } from './together';

type Levels = Partial<Pick<ShenBingVo, 'activeSet' | 'enhanceInfo' | 'refiningInfo' | 'starLv'>>;

const gainsWith = (weapon: ShenBingVo, levels: Levels): Values => gainsOf(Object.assign(Object.create(weapon), levels));

/** Waking of weapons, and each way for them to grow as far as it is paid for. */
export function weaponSteps(): GrowthStep[] {
  if (!isOpen(Functions.weapons)) return [];
  const { shenbingList } = ShenBingData.instance;
  const now = total(...shenbingList.map(gainsOf));
  return shenbingList.flatMap((weapon) => (weapon.activeSet ? toRaise(weapon, now) : toWake(weapon, now)));
}

/** Once one is awake, the others wake with the whole team. */
const toWake = (weapon: ShenBingVo, now: Values): GrowthStep[] =>
  !ShenBingData.instance.hasWoken && new Purse().pay(weapon.activation) ? [stepOf(weapon, 0, 1009202, now, woken)] : [];

/** By tab of the window: what the step is called, and what it raises. */
const tabs: [text: number, track: Track, fun: number][] = [
  [1009203 /* 强化{0} */, 'enhance', Functions.weapons],
  [1009204 /* 精炼{0} */, 'refine', Functions.weapons],
  [1008702 /* {0}升星 */, 'star', Functions.weaponStars],
];
const toRaise = (weapon: ShenBingVo, now: Values): GrowthStep[] =>
  tabs.flatMap(([text, track, fun], tab) => {
    if (!isOpen(fun)) return [];
    const name = levelNames[track];
    const level = weapon[name] ?? 1;
    const reached = levelInReach(level, (from) => weapon.costOf(track, from));
    return reached > level ? stepOf(weapon, tab, text, now, { [name]: reached }) : [];
  });

/** `now` is what all weapons give, and `levels` what the step brings this one to. */
function stepOf(weapon: ShenBingVo, tab: number, text: number, now: Values, levels: Levels): GrowthStep {
  const { id, name, pic, quality } = weapon;
  return {
    says: getLanguage(text, name),
    pic: `${pic}_png`,
    at: Buttons.weapons,
    quality,
    gain: gainOfAll(now, total(minus(now, gainsOf(weapon)), gainsWith(weapon, levels))),
    way() {
      ShenBingData.instance.soughtId = id;
      leadTo(`1,${UI_ID_SHENBING},${tab}`, 'btn');
    },
  };
}
