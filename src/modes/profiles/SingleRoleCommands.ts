/*
 * Links the profile events to server requests and puts the replies into `SingleRoleData` and
 * `RoleData`. A profile reply leads to a second request, through CORE, for that player's name and
 * portrait. Views don't get the replies themselves: they watch the counters `update` and `faces`,
 * so data has to be stored before a counter rises.
 */
import { CORE, UI_ID_SINGLEROLE } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { reportRoleStatus } from '../../player/channel';
import { RoleData } from '../../player/RoleData';
import { SingleRoleData } from './SingleRoleData';
import { SingleNameEvent, SingleRoleEvent, SingleTouxEvent, SingleXXEvent } from './SingleRoleEvents';

export const SingleXXCommand = command(SingleXXEvent, RmList.RE_ROLEXINGXI, {
  body: ({ num: pidList }) => ({ pidList }),
  reply(players) {
    // A reply that is not a list changes nothing, and `faces` stays put, so no view redraws.
    if (!Array.isArray(players)) return;
    for (const player of players) SingleRoleData.instance.addPaly(player);
    // Rises once for the whole batch, after all players are stored.
    SingleRoleData.instance.faces++;
  },
  inTurn: true,
});

const SingleRoleCommand = command(SingleRoleEvent, RmList.WAR_SINGLEROLE, {
  body: ({ num: pid }) => ({ pid }),
  reply(profile, { num }) {
    // Another profile may be open now.
    if (!profile || num !== Number(SingleRoleData.instance.pid)) return;
    // Must come before `update` rises, because the watchers read the stored profile.
    SingleRoleData.instance.setProfile(profile);
    MvcEventDispatcher.dispatch(CORE, new SingleXXEvent({ num: [Number(profile.pid)] }));
    SingleRoleData.instance.update++;
  },
  inTurn: true,
});

const CHANGED = 100190 /* 修改成功 */;
/** Number under which the channel hears of a new name. */
const RENAMED = 4;

const SingleTouxCommand = command(SingleTouxEvent, RmList.RE_TOUXIANG, {
  body: ({ num: id }) => ({ id }),
  // The reply's content is ignored. The new portrait is taken from the request, so it changes only
  // once the server has answered.
  reply(_, { num }) {
    ErrorCode.addCode(CHANGED);
    RoleData.instance.pictureId = num;
  },
});

const SingleNameCommand = command(SingleNameEvent, RmList.RE_GAINAME, {
  body: ({ name }) => ({ name }),
  reply(_, { name }) {
    ErrorCode.addCode(CHANGED);
    RoleData.instance.nickName = name;
    if (Main.is_solt) reportRoleStatus(RENAMED);
    Main.startFun('changeName');
  },
});

export const SingleRoleController = controller(
  UI_ID_SINGLEROLE,
  SingleRoleCommand,
  SingleTouxCommand,
  SingleNameCommand,
);
