/*
 * Binds showProfile twice: the UI action passes it the player's own pid, and `showPlayer` hands it
 * on unchanged for callers to supply theirs.
 */
import { CORE, UI_ID_SINGLEROLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { controller } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import { SingleRoleController, SingleXXCommand } from './SingleRoleCommands';
import { SingleRoleData } from './SingleRoleData';
import { showProfile } from './SingleRoleModule';

/** Profiles of other players, and the portrait that others see of the player. */
export const profiles = feature({
  actions: { [UI_ID_SINGLEROLE]: () => showProfile(RoleData.instance.pid) },
  controllers: [SingleRoleController, controller(CORE, SingleXXCommand)],
  showPlayer: showProfile,
  forgetPlayers() {
    // The list alone is emptied; the selection in `anniuNum` keeps its value.
    SingleRoleData.instance.singlist = [];
  },
});
