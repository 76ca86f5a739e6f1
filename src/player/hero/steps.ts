import { UI_ID_FORMATION, UI_ID_ROLE } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { BagData } from '../bag/BagData';
import { RoleData } from '../RoleData';
import type { HeroNotes, HeroVo } from './HeroVo';
import { RefiningDefinition } from './tables';

const MANY = 10;

/** Ten trainings can be paid. */
const canTrain = (): boolean =>
  (RefiningDefinition.instance.find(1)?.consume ?? '').split(';').every((cost) => BagData.instance.covers(cost, MANY));

/** By tab of the window of heroes: what the step is called, and the power that it adds. */
const tabs: [text: number, gain: (next: NonNullable<HeroVo['nextSteps']>, can: Partial<HeroNotes>) => number][] = [
  [1008700 /* {0}升级 */, ({ level, levels }, { canLvUp, canLvUps }) => (canLvUps ? levels : canLvUp ? level : 0)],
  [1008701 /* 突破{0} */, ({ advance }, { canAdvanced }) => (canAdvanced ? advance : 0)],
  [1008703 /* 培养{0} */, ({ training }, { canRefining }) => (canRefining && canTrain() ? training : 0)],
  [1008702 /* {0}升星 */, ({ star }, { canStarUp }) => (canStarUp ? star : 0)],
];

/** Training of those who fight, and somebody for a place that is free. */
export function heroSteps(): GrowthStep[] {
  const { onRearHeroList, canupList } = RoleData.instance;
  const training = onRearHeroList.flatMap((hero) =>
    tabs.map(([text, gain], tab) => ({
      says: getLanguage(text, hero.name),
      ...portraitOf(hero),
      gain: hero.nextSteps ? gain(hero.nextSteps, canupList[hero.id] ?? {}) : 0,
      way: () => visitHero(UI_ID_ROLE, tab, hero.id),
    })),
  );
  return [...training, ...joining()];
}

function joining(): GrowthStep[] {
  const { onHeroList } = RoleData.instance;
  if (!onHeroList.some(({ id, openLv }) => id <= 0 && openLv <= 0)) return [];
  return RoleData.instance.getChooseHeros().map((hero) => ({
    says: getLanguage(1008706 /* {0}上阵 */, hero.name),
    ...portraitOf(hero),
    gain: hero.fighting,
    way: `1,${UI_ID_FORMATION},0`,
  }));
}
