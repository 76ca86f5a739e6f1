import { Functions } from '../../config/functions';
import type { Values } from '../../config/growth';
import { UI_ID_SHENBING } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Purse, timesOf } from '../../player/Purse';
import { gainOfAll, minus, total } from '../../player/strength';
import { leadTo } from '../../widgets/pointOut';
import { ShenBingData } from './ShenBingData';
import { LAST_ENHANCING, mostStars, type ShenBingVo } from './tables';

type Levels = Partial<Pick<ShenBingVo, 'activeSet' | 'enhanceInfo' | 'refiningInfo' | 'starLv'>>;

const gainsOf = (weapon: ShenBingVo, levels: Levels = {}): Values => {
  const then: ShenBingVo = Object.assign(Object.create(weapon), levels);
  return then.activeSet ? Object.fromEntries(then.getAttributes()) : {};
};

/** By tab of the window: what the step is called, and how far it takes a weapon that is awake. */
const tabs: [text: number, levels: (weapon: ShenBingVo, purse: Purse) => Levels][] = [
  [
    1009203 /* 强化{0} */,
    (weapon, purse) => {
      const { enhanceInfo: now = 1 } = weapon;
      const canRise = (done: number) =>
        now + done < LAST_ENHANCING && purse.pay(weapon.levelVo(now + done + 1)?.str_consume);
      return { enhanceInfo: now + timesOf(canRise) };
    },
  ],
  [
    1009204 /* 精炼{0} */,
    (weapon, purse) => {
      const { refiningInfo: now = 1 } = weapon;
      const canRise = (done: number) =>
        weapon.levelVo(now + done)?.ref_max !== 1 && purse.pay(weapon.levelVo(now + done + 1)?.ref_consume);
      return { refiningInfo: now + timesOf(canRise) };
    },
  ],
  [
    1008702 /* {0}升星 */,
    (weapon, purse) => {
      const { starLv: now = 1, activation } = weapon;
      const [seal] = activation.split(';');
      const one = seal.replace(/\d+\]$/, '1]');
      const canRise = (done: number) => {
        const next = weapon.levelVo(now + done + 1);
        return now + done < mostStars() && !!next && purse.pay(one, next.star_consume);
      };
      return isOpen(Functions.weaponStars) ? { starLv: now + timesOf(canRise) } : {};
    },
  ],
];

/** Waking of weapons, and each way for them to grow as far as it is paid for. */
export function weaponSteps(): GrowthStep[] {
  const { shenbingList } = ShenBingData.instance;
  if (!isOpen(Functions.weapons)) return [];
  const own = new Map(shenbingList.map((weapon) => [weapon, gainsOf(weapon)]));
  const now = total(...own.values());
  const step = (weapon: ShenBingVo, tab: number, text: number, levels: Levels): GrowthStep => {
    const { id, name, pic, quality } = weapon;
    return {
      says: getLanguage(text, name),
      pic: `${pic}_png`,
      quality,
      gain: gainOfAll(now, total(minus(now, own.get(weapon)!), gainsOf(weapon, levels))),
      way() {
        ShenBingData.instance.soughtId = id;
        leadTo(`1,${UI_ID_SHENBING},${tab}`, 'btn');
      },
    };
  };
  return shenbingList.flatMap((weapon) => {
    if (weapon.activeSet) {
      return tabs.flatMap(([text, levelsOf], tab) => {
        const levels = levelsOf(weapon, new Purse());
        const isHigher = Object.entries(levels).some(([track, level]) => level !== weapon[track as keyof Levels]);
        return isHigher ? step(weapon, tab, text, levels) : [];
      });
    }
    const woken = { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 };
    return new Purse().pay(weapon.activation) ? step(weapon, 0, 1009202 /* 唤醒{0} */, woken) : [];
  });
}
