import { Functions } from '../../config/functions';
import { UI_ID_ROLE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Alert } from '../../widgets/dialogs/Alert';
import { RoleData } from '../RoleData';
import { TeamUpEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { TeamUpPanel } from './TeamUpPanel';
import { heroRules } from './tables';
import { starsOfTeam } from './teamGrowth';

/** So many stars at once can only come from saving: nobody gets as many in a day before the second week. */
const SAVED = 10;

/** Raises the whole line-up by all that it can pay, and shows what has grown. Whoever may save for one hero is asked first. */
export function raiseTeam(): void {
  const raise = () =>
    MvcEventDispatcher.dispatch(
      UI_ID_ROLE,
      new TeamUpEvent({ celebrate: (before, steps) => TeamUpPanel.instance.show(before, steps) }),
    );
  if (isOpen(Functions.heroStars) && starsOfTeam() >= SAVED)
    Alert.instance.show(getLanguage(1010204 /* 攒下的升星石会平… */), raise);
  else raise();
}

/** Whether the next advance takes another hero: the player decides about that. */
export const takesHero = (hero: HeroVo): boolean =>
  !!heroRules.advance(hero, hero.quality, RoleData.instance.level).takesHero;

/** Whether a hero would gain a level or an advance by it. */
export function canRaiseTeam(): boolean {
  const { onRearHeroList, canupList } = RoleData.instance;
  return (
    isOpen(Functions.breakthrough) &&
    onRearHeroList.some((hero) => {
      const { canLvUp, canAdvanced } = canupList[hero.id] ?? {};
      return canLvUp || (canAdvanced && !takesHero(hero));
    })
  );
}
