import { Functions } from '../../config/functions';
import { UI_ID_BAOWU } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { levelInReach } from '../../player/Purse';
import { type Fighter, fighters } from '../../player/strength';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { treasureGains, treasuresOf } from '../carried';
import { BaoWuData } from './BaoWuData';
import { SLOTS } from './rules';
import { type BaoWuVo, treasureRules } from './tables';

/** Advises treasures to put on, and steps of growth that the player can pay. */
export const treasureSteps = (): GrowthStep[] =>
  isOpen(Functions.treasures) ? fighters().flatMap((fighter) => [...toWear(fighter), ...toRaise(fighter)]) : [];

/** The best treasure from the bag of a kind that the hero doesn't wear, for the first empty slot. */
function toWear(fighter: Fighter): GrowthStep[] {
  const { hero } = fighter;
  const worn = treasuresOf(hero.id);
  const free = SLOTS.find((slot) => BaoWuData.instance.canWear(hero.id, slot));
  const [best] = BaoWuData.instance.bagBaowuList
    .filter(({ type }) => !worn.some((one) => one.type === type))
    .sort((a, b) => b.getZdl() - a.getZdl());
  return free && best
    ? [stepOf(fighter, getLanguage(1009206 /* {0}戴宝物 */, hero.name), 0, free, [...worn, best])]
    : [];
}

/** Enhancing and refining of each treasure that the hero wears. */
function toRaise(fighter: Fighter): GrowthStep[] {
  const worn = treasuresOf(fighter.hero.id);
  return worn.flatMap((treasure) => {
    const { quality, name, position, enhanceLv, castLv } = treasure;
    const grown = (levels: Partial<BaoWuVo>) =>
      worn.map((one) => (one === treasure ? Object.assign(Object.create(one), levels) : one));
    const enhanced = levelInReach(enhanceLv, (level) => treasureRules.enhancing(level, quality));
    const refined = levelInReach(castLv, (level) => treasureRules.refining(level, quality));
    const step = (tab: number, text: number, levels: Partial<BaoWuVo>) =>
      stepOf(fighter, getLanguage(text, name), tab, position, grown(levels));
    return [
      ...(enhanced > enhanceLv ? [step(1, 1009203 /* 强化{0} */, { enhanceLv: enhanced })] : []),
      ...(refined > castLv ? [step(2, 1009204 /* 精炼{0} */, { castLv: refined })] : []),
    ];
  });
}

/** `then` lists the hero's treasures after the step. */
function stepOf(fighter: Fighter, says: string, tab: number, slot: number, then: BaoWuVo[]): GrowthStep {
  const { hero } = fighter;
  return {
    says,
    ...portraitOf(hero),
    at: Buttons.treasures,
    gain: fighter.gainOnTop(treasureGains(treasuresOf(hero.id)), treasureGains(then)),
    way() {
      BaoWuData.instance.anNiu = slot;
      visitHero(UI_ID_BAOWU, tab, hero.id, tab ? 'btn1' : `baowu${slot - 1}`);
    },
  };
}
