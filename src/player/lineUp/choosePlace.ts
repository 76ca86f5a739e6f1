import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { ChooseRolePanel } from '../../widgets/heroes/ChooseRolePanel';
import { RoleData } from '../RoleData';
import { FormationOnEvent } from './FormationEvents';

const NOBODY = 1002719 /* 没有可以上阵的英… */;

/** Lets the player choose a hero for a place of the line-up. `heroId` is the kind of hero who stands there now, or 0. */
export function choosePlace(teamPos: number, heroId = 0): void {
  const role = RoleData.instance;
  if (!role.getBagHero()) {
    ErrorCode.addLanguage(getLanguage(NOBODY));
    return;
  }
  // If the place was free, the window of heroes shows the new hero.
  const isFree = !heroId;
  if (isFree) assign(role, { ChooseRoleBol: true, ChooseRolePos: teamPos });
  ChooseRolePanel.instance.show({
    heroes: role.getChooseHeros(heroId),
    choose: ({ id }) => MvcEventDispatcher.dispatch(CORE, new FormationOnEvent({ heroPid: id, toId: teamPos })),
    dropped: () => assign(role, { ChooseRoleBol: false, ChooseRolePos: 0 }),
  });
}
