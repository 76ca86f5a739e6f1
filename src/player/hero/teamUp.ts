import { Functions } from '../../config/functions';
import { UI_ID_ROLE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Alert } from '../../widgets/dialogs/Alert';
import { RoleData } from '../RoleData';
import { TeamUpEvent } from './HeroEvents';
import { TeamUpPanel } from './TeamUpPanel';
import { AvancedConsumeDefinition } from './tables';
import { starsOfTeam } from './teamGrowth';

/** So many stars at once come from nothing but saving: nobody gets as many in a day before the second week. */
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

/** Whether somebody would gain a level or an advance by it. */
export function canRaiseTeam(): boolean {
  const { onRearHeroList, canupList } = RoleData.instance;
  return (
    isOpen(Functions.breakthrough) &&
    onRearHeroList.some(({ id, stages, quality }) => {
      const { canLvUp, canAdvanced } = canupList[id] ?? {};
      // An advance that takes a hero is the player's own.
      return canLvUp || (canAdvanced && !AvancedConsumeDefinition.instance.find(stages + 1, quality)?.consume_card);
    })
  );
}
