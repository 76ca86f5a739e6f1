import { UI_ID_SINGLEROLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { RoleData } from '../../player/RoleData';
import { SingleRoleController, SingleXXCommand } from './SingleRoleCommands';
import { SingleRoleData } from './SingleRoleData';
import { SingleXXEvent } from './SingleRoleEvents';
import { showProfile } from './SingleRoleModule';

/** Profiles of other players, and the portrait that others see of the player. */
export const profiles = feature({
  core: [[SingleXXEvent, SingleXXCommand]],
  controllers: () => [SingleRoleController.instance],
  actions: { [UI_ID_SINGLEROLE]: () => showProfile(RoleData.instance.pid) },
  showPlayer: showProfile,
  forgetPlayers() {
    SingleRoleData.instance.singlist = [];
  },
});
