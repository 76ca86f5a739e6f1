import { Functions } from '../../config/functions';
import type { Values } from '../../config/growth';
import { UI_ID_SHENBING } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Purse, timesOf } from '../../player/Purse';
import { gainOfAll, minus, total } from '../../player/strength';
import { leadTo } from '../../widgets/pointOut';
import type { Track } from './rules';
import { ShenBingData } from './ShenBingData';
import { levelNames, type ShenBingVo } from './tables';

type Levels = Partial<Pick<ShenBingVo, 'activeSet' | 'enhanceInfo' | 'refiningInfo' | 'starLv'>>;

const gainsOf = (weapon: ShenBingVo, levels: Levels = {}): Values => {
  const then: ShenBingVo = Object.assign(Object.create(weapon), levels);
  return then.activeSet ? Object.fromEntries(then.getAttributes()) : {};
};

/** By tab of the window: what the step is called, and what it raises. */
const tabs: [text: number, track: Track][] = [
  [1009203 /* 强化{0} */, 'enhance'],
  [1009204 /* 精炼{0} */, 'refine'],
  [1008702 /* {0}升星 */, 'star'],
];

/** How many levels can be paid. */
function levelsInReach(weapon: ShenBingVo, track: Track): number {
  if (track === 'star' && !isOpen(Functions.weaponStars)) return 0;
  const purse = new Purse();
  const now = weapon[levelNames[track]] ?? 1;
  return timesOf((done) => purse.take(weapon.costOf(track, now + done)));
}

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
      return tabs.flatMap(([text, track], tab) => {
        const more = levelsInReach(weapon, track);
        const name = levelNames[track];
        return more ? step(weapon, tab, text, { [name]: (weapon[name] ?? 1) + more }) : [];
      });
    }
    const woken = { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 };
    return new Purse().pay(weapon.activation) ? step(weapon, 0, 1009202 /* 唤醒{0} */, woken) : [];
  });
}
