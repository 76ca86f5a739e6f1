import { Functions } from '../../config/functions';
import { isRaisedTogether } from '../../config/together';
import { UI_ID_ROLE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { Purse, timesTaken } from '../Purse';
import { RoleData } from '../RoleData';
import { fighters, grownOf } from '../strength';
import type { HeroVo } from './HeroVo';
import { leftAfter } from './helpOnRoad';
import { gainOfTeam, riseLevel, riseStar, trialCopy } from './teamGrowth';
import { raiseTeam, sparedByChoice } from './teamUp';

type Growth = Partial<Pick<HeroVo, 'level' | 'stages' | 'star'>>;

/**
 * The level that the hero can reach if all shared experience goes to this hero. The hero may have to stop for an
 * advance, and never passes the player's level.
 */
export const heroLevelInReach = (hero: HeroVo): number => after(hero, riseLevel).level;

/** A copy of the hero after as many steps of a kind as the player can pay. */
function after(hero: HeroVo, step: (hero: HeroVo, purse: Purse) => boolean): HeroVo {
  const [then, purse] = [trialCopy(hero), new Purse()];
  timesTaken(() => step(then, purse));
  return then;
}

/**
 * Steps that players take in the hero's own tab: the tab, the text, the button, and the growth that the step brings.
 */
const tabs: [tab: number, text: number, button: string, growth: (hero: HeroVo) => Growth | undefined][] = [
  [
    1,
    1008701 /* 突破{0} */,
    'btn',
    (hero) => (hero.getCanAdvanced() && hero.takesHero ? { stages: hero.stages + 1 } : undefined),
  ],
  [
    3,
    1008702 /* {0}升星 */,
    'btn',
    (hero) => (isOpen(Functions.heroStars) ? { star: after(hero, riseStar).star } : undefined),
  ],
];
/** Advice to raise the level of a single hero. Players need it until they can raise the whole line-up at once. */
const levels: typeof tabs = [[0, 1009200 /* {0}升到{1}… */, 'btn2', (hero) => ({ level: heroLevelInReach(hero) })]];

/** Advises steps of growth: one for the whole line-up, and some for single heroes. */
export function heroSteps(): GrowthStep[] {
  const isTogether = isRaisedTogether();
  const alone = fighters().flatMap((fighter): GrowthStep | GrowthStep[] => {
    const { hero } = fighter;
    return [...tabs, ...(isTogether ? [] : levels)].flatMap(([tab, text, button, growthOf]) => {
      const growth = growthOf(hero);
      if (!growth || growth.level === hero.level || growth.star === hero.star) return [];
      return {
        says: getLanguage(text, hero.name, growth.level ?? 0),
        ...portraitOf(hero),
        at: 'heroes',
        gain: fighter.gain({ grown: grownOf(hero, growth) }),
        way: () => visitHero(UI_ID_ROLE, tab, hero.id, button),
      };
    });
  });
  return isTogether ? [teamStep(), ...alone] : alone;
}

function teamStep(): GrowthStep {
  const spared = sparedByChoice();
  const gain = gainOfTeam() + spared;
  return {
    says: getLanguage(1009000 /* 全队提升 */),
    ...portraitOf(RoleData.instance.onRearHeroList[0]),
    at: 'heroes',
    gain,
    ...(spared && { effect: leftAfter(gain) }),
    does: 1018382 /* 提升 */,
    way: raiseTeam,
  };
}
