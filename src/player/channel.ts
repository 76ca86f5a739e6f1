import { ActivityData } from '../activity/hub/ActivityData';
import { Functions } from '../config/functions';
import { FunVo } from '../config/tables/FunDefinition';
import { UI_ID_YEWAI } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { ServerClock } from '../core/time/ServerClock';
import { assign } from '../engine/assign';
import { platform } from '../engine/platform';
import { DAY, MINUTE, SECOND } from '../engine/units';
import { YewaiDestinyEvent } from '../modes/wilds/YewaiEvents';
import { RoleData } from './RoleData';

const CREATED = 2;
const LEVEL_UP = 4;
export const SHOP = 6;

/**
 * Reports to the channel's page what the player has done: 1 seen the servers, 2 created a role, 3 signed in, 4 risen a
 * level, 6 opened the shop. The pages of most channels don't ask for it.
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
    roleLevelTime: type === LEVEL_UP ? Math.ceil(ServerClock.instance.mvcTime / SECOND) : 0,
    gender: roleid ? 2 : 1,
    attach: '{}',
    ...Object.fromEntries(none.map((field) => [field, '无'])),
  });
}

/** Reports the player's new level to the page and the app. */
export function reportLevel(level: number): void {
  if (Main.VERSION(Main.PF_KAV, Main.PF_KAV_MIN)) {
    assign(Main.loginVars, { role_level: level, level });
    Main.startFun('levelUpLog');
  } else reportRoleStatus(LEVEL_UP);
  Main.startFun('achievedLevel', level);
  const age = ServerClock.instance.mvcTime - RoleData.instance.createRoleTime * SECOND;
  if (level === 100 && age < 7 * DAY) Main.sendToApp('customevent_d7retentionHigh');
  else if (level === 25 && Main.VERSION(Main.PF_TOM) && age <= 30 * MINUTE)
    Main.sendToApp('customevent_min_30_level_reached');
  if (level === 40 || level === 55) Main.sendToApp(`levelup_${level}`);
  // The wilds show another board when life stars open.
  if (level === FunVo.getFunValue(Functions.lifeStars))
    MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiDestinyEvent());
}

const UPLOADED = 'zeblogintime';

/** Reports the player's power to the page: always in the login variables, and once a day in units of 10,000. */
export function reportPower(power: number, before: number): void {
  assign(Main.loginVars, { zdl: power, score: power });
  if (Main.isDAVApp && before > 0 && power > before) reportRoleStatus(LEVEL_UP);
  const [value, today] = [Math.floor(power / 10000), String(new Date().getDay())];
  if (value === 0 || platform.storage.get(UPLOADED) === today) return;
  Main.startFun('zebupload', [{ key: 'power', value: String(value) }]);
  platform.storage.set(UPLOADED, today);
}
