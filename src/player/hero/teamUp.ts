import { Functions } from '../../config/functions';
import { UI_ID_ROLE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../RoleData';
import { TeamUpEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { TeamUpPanel } from './TeamUpPanel';
import { heroRules } from './tables';

/** Raises the whole line-up by all that it can pay, and shows what has grown. */
export function raiseTeam(): void {
  MvcEventDispatcher.dispatch(
    UI_ID_ROLE,
    new TeamUpEvent({ celebrate: (before, steps) => TeamUpPanel.instance.show(before, steps) }),
  );
}

/** Whether the next advance takes another hero: the player decides about that. */
export const takesHero = (hero: HeroVo): boolean =>
  !!heroRules.advance(hero, hero.quality, RoleData.instance.level).takesHero;

/** Whether somebody would gain a level or an advance by it. */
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
