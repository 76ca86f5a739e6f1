import { Functions } from '../../config/functions';
import { UI_ID_HEROAWAKEN } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import type { HeroVo } from '../../player/hero/HeroVo';
import { Purse, timesOf } from '../../player/Purse';
import { RoleData } from '../../player/RoleData';
import { fighters, minus, whole } from '../../player/strength';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { awakeningGains } from './gains';
import { AWAKENS, HeroAwakenDefinition, HeroAwakenSoarDefinition, STEPS } from './tables';

/** Steps in a row; a layer takes the hero's own jades. */
function awakeningInReach({ awakenLv, job, stages, awaken }: HeroVo): number {
  const purse = new Purse();
  const times = timesOf((done) => {
    const next = HeroAwakenDefinition.instance.find(job, awakenLv + done + 1);
    if (!next || stages < next.evolve) return false;
    const isLayer = next.level % STEPS === 0;
    return purse.pay(isLayer ? `[item:${awaken}:${next.layer_cost}]` : next.level_cost.split(';')[0]);
  });
  return awakenLv + times;
}

function canSoar({ quality, soarLv, awakenLv, awaken, heroId }: HeroVo): boolean {
  const next = HeroAwakenSoarDefinition.instance.find(quality, soarLv + 1);
  if (!isOpen(Functions.soaring) || !next || awakenLv < next.need_awaken) return false;
  const copies = RoleData.instance.getBagListNum(quality, heroId);
  return copies >= next.cost_hero && new Purse().pay(`[item:${awaken}:${next.cost_hero_awaken}]`);
}

/** Awakening as far as it is paid for, and soaring. */
export function awakeningSteps(): GrowthStep[] {
  if (!isOpen(Functions.awakening)) return [];
  const able = fighters().filter(({ hero }) => hero.quality >= AWAKENS);
  return able.flatMap((fighter) => {
    const { hero } = fighter;
    const { awakenLv, soarLv } = hero;
    const step = (tab: number, text: number, levels: [awakenLv: number, soarLv: number]): GrowthStep => ({
      says: getLanguage(text, hero.name),
      ...portraitOf(hero),
      gain: fighter.gainOnTop(
        minus(whole(awakeningGains(hero, ...levels)), whole(awakeningGains(hero, awakenLv, soarLv))),
      ),
      way: () => visitHero(UI_ID_HEROAWAKEN, tab, hero.id, 'btn'),
    });
    const reached = awakeningInReach(hero);
    return [
      ...(reached > awakenLv ? [step(0, 1009208 /* {0}觉醒 */, [reached, soarLv])] : []),
      ...(canSoar(hero) ? [step(1, 1009209 /* {0}飞升 */, [awakenLv, soarLv + 1])] : []),
    ];
  });
}
