import { Functions } from '../../config/functions';
import { UI_ID_ROLE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../RoleData';
import { TeamUpEvent } from './HeroEvents';
import { TeamUpPanel } from './TeamUpPanel';
import { AvancedConsumeDefinition } from './tables';

/** Raises the whole line-up by all that it can pay, and shows what has grown. */
export function raiseTeam(): void {
  MvcEventDispatcher.dispatch(
    UI_ID_ROLE,
    new TeamUpEvent({ celebrate: (before, steps) => TeamUpPanel.instance.show(before, steps) }),
  );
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
