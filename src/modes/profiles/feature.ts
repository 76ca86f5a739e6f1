import { UI_ID_SINGLEROLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { RoleData } from '../../player/RoleData';
import { SingleJueSePanel } from './SingleJueSePanel';
import { SingleNamePanel } from './SingleNamePanel';
import { SingleRoleController, SingleXXCommand } from './SingleRoleCommands';
import { SingleRoleData } from './SingleRoleData';
import { SingleXXEvent } from './SingleRoleEvents';
import { SingleRoleModule, showProfile } from './SingleRoleModule';

/** Other players, and how others see the player. */
export const profiles = feature({
  core: [[SingleXXEvent, SingleXXCommand]],
  controllers: () => [SingleRoleController.instance],
  actions: { [UI_ID_SINGLEROLE]: () => showProfile(RoleData.instance.pid) },
  backPanels: {
    SingleRoleModule: () => SingleRoleModule.instance,
    SingleNamePanel: () => SingleNamePanel.instance,
    SingleJueSePanel: () => SingleJueSePanel.instance,
  },
  showPlayer: showProfile,
  forgetPlayers() {
    SingleRoleData.instance.singlist = [];
  },
  signOut() {
    SingleRoleData.instance.fristVo = undefined;
  },
});
