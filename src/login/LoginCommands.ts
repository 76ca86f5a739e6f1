/*
 * Turns login events into requests to the game server and hands the role that comes back to
 * `enterGame`. The second argument of `enterGame` says whether the role existed before: false
 * after a creation, true after a login with a known role. Sign-in fields come from
 * `Main.loginVars`, which other code fills first, and role requests carry the `pid` kept in
 * `RoleData`. The shop command sends nothing and just copies a pushed state into `LoginData`.
 */
import { command } from '../core/mvc/command';
import { RmList } from '../core/net/RmList';
import { isTestBuild } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { assign } from '../engine/assign';
import { RoleData } from '../player/RoleData';
import { enterGame } from './enter';
import { LoginData } from './LoginData';
import { CreateRoleEvent, LoginDavShopEvent, LoginEvent, LoginGameEvent, ReLoginEvent } from './LoginEvents';

/** Signs in on the connected server; a new player gets a role there. */
export const LoginCommand = command(LoginEvent, RmList.CMD_LOGIN, {
  body({ account }) {
    const { loginVars } = Main;
    if (isTestBuild()) {
      loginVars.openid = account;
      return { openid: account, pf: 1, sid: 1 };
    }
    if (Main.isDAVApp) loginVars.game_access_version = '6.106';
    const { openid, sid, platformid, sdkindx } = loginVars;
    const isTik = Number(platformid) === Main.PF_TIK;
    const pf = Main.VERSION(Main.PF_BEX) ? sdkindx : isTik ? platformid : loginVars.pf;
    return { openid, pf, sid, date: loginVars };
  },
  reply(role) {
    // An empty answer counts as a failed login, just like a refusal. Raising the counter tells
    // listeners that the player can try again.
    if (!role) {
      LoginData.instance.loginBtnChange++;
      return;
    }
    // Comparing as text treats the number 0 and the string "0" alike. Either one marks a new role,
    // so `is_new` becomes 1.
    const existing = String(role.state) !== '0';
    Main.loginVars.is_new = existing ? 0 : 1;
    enterGame(role, existing);
  },
  refused() {
    LoginData.instance.loginBtnChange++;
  },
});

export const CreateRoleCommand = command(CreateRoleEvent, RmList.CREATE_ROLE, {
  body: ({ nickName, sex }) => ({ pid: RoleData.instance.pid, nickname: nickName, roleid: sex }),
  reply: (role) => role && enterGame(role, false),
});

export const LoginGameCommand = command(LoginGameEvent, RmList.CMD_LOGIN_GAME, {
  body: (_) => ({ pid: RoleData.instance.pid }),
  reply: (role) => role && enterGame(role, true),
});

export const ReLoginCommand = command(ReLoginEvent, RmList.RE_LOGIN, {
  body(_) {
    const { openkey, code } = Main.loginVars;
    return { code: Main.VERSION(Main.PF_TIK) ? openkey : code };
  },
});

export const LoginDavShopCommand = command(LoginDavShopEvent, ({ data: { isOpen, showNotification } }) => {
  assign(LoginData.instance, { davShopBol: isOpen, davShopNote: showNotification });
});
