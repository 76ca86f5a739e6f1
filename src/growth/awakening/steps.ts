/*
 * Turns the state of the line-up into advice on awakening and soaring. For a fighter of sufficient
 * grade it finds what the player can afford, then compares the gains at the present levels with
 * those at the levels in reach. A hero yields no advice, one piece or two, and each leads to the
 * matching tab of the window.
 */
import { Functions } from '../../config/functions';
import { UI_ID_HEROAWAKEN } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import type { HeroVo } from '../../player/hero/HeroVo';
import { levelInReach, Purse } from '../../player/Purse';
import { RoleData } from '../../player/RoleData';
import { fighters } from '../../player/strength';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { LEAST_AWAKENED_GRADE } from './rules';
import { awakeningRules } from './tables';

/** The level of awakening that the player can pay for. */
const awakeningInReach = (hero: HeroVo): number =>
  levelInReach(hero.awakenLv, (awakenLv) =>
    awakeningRules.next({ ...levelsOf(hero), awakenLv }, hero.job, hero.awaken),
  );
/**
 * A separate object, so that a trial `awakenLv` can replace the real one without changing the
 * hero.
 */
const levelsOf = ({ awakenLv, soarLv, stages }: HeroVo) => ({ awakenLv, soarLv, stages });

/**
 * Soaring needs an open feature, a next level whose conditions are met, enough heroes of the same
 * kind in the bag, and the jades.
 */
function canSoar(hero: HeroVo): boolean {
  const { quality, awaken, heroId } = hero;
  const next = isOpen(Functions.soaring) && awakeningRules.soaring(hero, quality);
  if (!next || RoleData.instance.getBagListNum(quality, heroId) < next.cost_hero) return false;
  return new Purse().pay(`[item:${awaken}:${next.cost_hero_awaken}]`);
}

type Levels = Pick<HeroVo, 'awakenLv' | 'soarLv'>;

/** Advises steps for heroes of the line-up: awaken as far as the player can pay, and soar. */
export function awakeningSteps(): GrowthStep[] {
  if (!isOpen(Functions.awakening)) return [];
  const able = fighters().filter(({ hero }) => hero.quality >= LEAST_AWAKENED_GRADE);
  return able.flatMap((fighter) => {
    const { hero } = fighter;
    const { awakenLv, soarLv, job, quality } = hero;
    const now = awakeningRules.gains(hero, job, quality);
    // Builds advice for the given target levels. From step 3 with step 5 in reach, `gain` covers
    // both steps at once, though the text is about awakening as a whole.
    const step = (tab: number, text: number, levels: Levels): GrowthStep => ({
      says: getLanguage(text, hero.name),
      ...portraitOf(hero),
      at: Buttons.awakening,
      gain: fighter.gainOnTop(now, awakeningRules.gains(levels, job, quality)),
      way: () => visitHero(UI_ID_HEROAWAKEN, tab, hero.id, 'btn'),
    });
    // Equal to the present step if the player can't pay for the next, and then awakening isn't
    // advised.
    const reached = awakeningInReach(hero);
    return [
      ...(reached > awakenLv ? [step(0, 1009208 /* {0}觉醒 */, { awakenLv: reached, soarLv })] : []),
      ...(canSoar(hero) ? [step(1, 1009209 /* {0}飞升 */, { awakenLv, soarLv: soarLv + 1 })] : []),
    ];
  });
}
