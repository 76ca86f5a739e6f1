import { Functions } from '../../config/functions';
import { UI_ID_LIFESTAR } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { levelInReach } from '../../player/Purse';
import { fighters } from '../../player/strength';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { starGains, starsOf } from '../carried';
import { LifeStarData } from './LifeStarData';
import { SLOTS } from './rules';
import { type LifeStarVo, starRules } from './tables';

/** The best star of each kind, out of those that the hero wears and those in the bag. */
function bestStars(worn: LifeStarVo[]): LifeStarVo[] {
  const all = [...worn, ...LifeStarData.instance.bagList].sort((a, b) => b.quality - a.quality || b.lv - a.lv);
  const best = new Map<number, LifeStarVo>();
  for (const star of all) if (star.effect && !best.has(star.type)) best.set(star.type, star);
  return [...best.values()].slice(0, SLOTS.length);
}

/** Advises better stars for heroes, and higher levels for stars that they wear. */
export function starSteps(): GrowthStep[] {
  if (!isOpen(Functions.lifeStars)) return [];
  return fighters().flatMap((fighter) => {
    const { hero } = fighter;
    const worn = starsOf(hero.id);
    const now = starGains(worn);
    const step = (tab: number, text: number, name: string, button: string, then: LifeStarVo[]): GrowthStep => ({
      says: getLanguage(text, name),
      ...portraitOf(hero),
      at: Buttons.lifeStars,
      gain: fighter.gainOnTop(now, starGains(then)),
      way() {
        LifeStarData.instance.curVo = undefined;
        visitHero(UI_ID_LIFESTAR, tab, hero.id, button);
      },
    });
    // The tab opens with the hero's first star, so the advice is about that one.
    const first = worn.toSorted((a, b) => a.position - b.position)[0];
    const lv = first && levelInReach(first.lv, (level) => starRules.level(level, first.quality));
    const raised = first && [...worn.filter((star) => star !== first), Object.assign(Object.create(first), { lv })];
    return [
      step(0, 1009207 /* {0}换命星 */, hero.name, 'btn0', bestStars(worn)),
      ...(first && lv > first.lv ? [step(1, 1008700 /* {0}升级 */, first.name, 'btn1', raised)] : []),
    ];
  });
}
