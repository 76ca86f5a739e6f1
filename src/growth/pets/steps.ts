import { Functions } from '../../config/functions';
import type { Values } from '../../config/growth';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { assign } from '../../engine/assign';
import { levelInReach, timesOf } from '../../player/Purse';
import { gainOfAll, minus, total } from '../../player/strength';
import { visit } from '../../widgets/visit';
import { ShenChongData } from './ShenChongData';
import { ShenChongJHEvent, ShenChongLvEvent, ShenChongPYEvent } from './ShenChongEvents';
import { petRules, ShenChongDefinition, ShenChongVo } from './tables';

const gainsOf = (pet: ShenChongVo, inspired: number): Values =>
  petRules.gains(pet.quality, pet, pet.skillInfo.split(';'), inspired);

/** What the pets of a group give; they inspire each other. */
function groupGains(group: number, company: ShenChongVo[]): Values {
  const inspired = ShenChongData.instance.getGuWulv(group, company);
  return total(...company.filter((pet) => pet.group === group).map((pet) => gainsOf(pet, inspired)));
}

function petLevelInReach({ itemId, quality, level }: ShenChongVo): number {
  let left = ShenChongData.instance.getCount(itemId);
  const times = timesOf((done) => {
    left -= petRules.level(itemId, quality, level + done).times ?? Number.POSITIVE_INFINITY;
    return left >= 0;
  });
  return level + times;
}

const cultivationInReach = ({ quality, level, enhance }: ShenChongVo): number =>
  levelInReach(enhance, (step) => petRules.cultivation(quality, { level, enhance: step }));

/** Steps of pets: those that can join, and what raises the others, as far as it is paid for. */
export function petSteps(): GrowthStep[] {
  const { shenChList, shenChBagList } = ShenChongData.instance;
  if (!isOpen(Functions.pets)) return [];
  const groups = new Map(shenChList.map(({ group }) => [group, groupGains(group, shenChList)]));
  const now = total(...groups.values());
  // The player sees on the pet's page what the tap has done.
  const step = (
    pet: ShenChongVo,
    text: number,
    changes: Partial<ShenChongVo>,
    tab: number,
    deed: MvcEvent,
  ): GrowthStep => {
    const then = assign(new ShenChongVo(), pet, changes);
    const others = shenChList.filter(({ itemId }) => itemId !== pet.itemId);
    return {
      says: getLanguage(text, pet.name),
      pic: `${pet.pic}_png`,
      at: Buttons.pets,
      quality: pet.quality,
      gain: gainOfAll(now, total(minus(now, groups.get(pet.group) ?? {}), groupGains(pet.group, [...others, then]))),
      way() {
        const { group, itemId } = pet;
        const place = ShenChongDefinition.instance.getType(group).findIndex((one) => one.itemId === itemId);
        assign(ShenChongData.instance, { anNiu2: group, anNiu3: place + 1 });
        visit(`1,${UI_ID_SHENCHONG},${tab}`);
        MvcEventDispatcher.dispatch(UI_ID_SHENCHONG, deed);
      },
    };
  };
  const joining = shenChBagList.filter(({ itemId }) => !ShenChongData.instance.getShenchong(itemId));
  return [
    ...joining.map((pet) => {
      const joins = new ShenChongJHEvent({ pid: pet.itemId });
      return step(pet, 1009205 /* 激活{0} */, { level: 1, enhance: 0, skillInfo: '' }, 0, joins);
    }),
    ...shenChList.flatMap((pet) => {
      const { itemId: shid } = pet;
      const [level, enhance] = [petLevelInReach(pet), cultivationInReach(pet)];
      const levels = new ShenChongLvEvent({ shid, times: level - pet.level });
      const cultivation = new ShenChongPYEvent({ shid, times: enhance - pet.enhance });
      return [
        ...(level > pet.level ? [step(pet, 1008700 /* {0}升级 */, { level }, 0, levels)] : []),
        ...(enhance > pet.enhance ? [step(pet, 1008703 /* 培养{0} */, { enhance }, 1, cultivation)] : []),
      ];
    }),
  ];
}
