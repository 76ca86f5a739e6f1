import { ActivityData } from '../activity/hub/ActivityData';
import { Main } from '../core/startup/Main';
import { ServerClock } from '../core/time/ServerClock';
import { RoleData } from './RoleData';

const CREATED = 2;
const LEVEL_UP = 4;
const SHOP = 6;

/**
 * Tells the channel's page of the role: 1 it has seen the servers, 2 was created, 3 signed in, 4 rose a level, 6 opened
 * the shop. The pages of most channels don't ask for it.
 */
export function reportRoleStatus(type: number): void {
  const { sid, game_area, openid } = Main.loginVars;
  const { pid, nickName, level, power, gold, vip, roleid, createRoleTime, dungeonId } = RoleData.instance;
  if (Main.isDAVApp) {
    if (type < CREATED) return;
    const fields = [openid, game_area, sid, pid, nickName, level, power || -1, dungeonId];
    Main.startFun(type === SHOP ? 'startshop' : 'createRole', [...fields, ActivityData.instance.allMonery || -1]);
    return;
  }
  if (!Main.isCWE && !Main.is_solt && !Main.VERSION(Main.PF_BEX)) return;
  const none = ['partyId', 'partyName', 'partyRoleId', 'partyRoleName', 'professionId', 'profession', 'friendList'];
  Main.startFun(Main.isCWE ? 'loginWithServerId' : 'reportRoleStatus', {
    infoType: type,
    roleId: pid,
    roleName: nickName,
    roleLevel: level,
    serverId: sid,
    serverName: game_area,
    roleCreateTime: createRoleTime,
    fightValue: power,
    moneyNum: gold,
    vip,
    roleLevelTime: type === LEVEL_UP ? Math.ceil(ServerClock.instance.mvcTime / 1000) : 0,
    gender: roleid ? 2 : 1,
    attach: '{}',
    ...Object.fromEntries(none.map((field) => [field, '无'])),
  });
}
