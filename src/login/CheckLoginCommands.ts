import { ConfigManager } from '../config/loading/ConfigManager';
import { CORE } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { command } from '../core/mvc/command';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { getLanguage } from '../core/text/LanguageManager';
import { ObjectUtil } from '../core/util/ObjectUtil';
import { assign } from '../engine/assign';
import { formText } from '../engine/http';
import { platform } from '../engine/platform';
import { RoleData } from '../player/RoleData';
import { CheckLoginEvent, GetMainServiceEvent, GetSignEvent, SendRequestEvent } from './LoginEvents';

// Calls of the login service that only some channels make. Their fields can open accounts, so logs show the names of
// fields and never a value.

const relogin = () => SignIn.instance.refresh();

/** Asks the login service to check the player's token with the channel. */
export class CheckLoginCommand {
  static readonly event = CheckLoginEvent;

  async execute(): Promise<void> {
    const { loginVars } = Main;
    // This command runs again when the token arrives.
    if (!loginVars.token && (Main.is_solt || Main.isCWE)) return;
    const { address, fields } = checkOfChannel();
    console.log('登陆验证:', new URL(address, 'http://localhost').pathname, Object.keys(fields).join());
    let text: string;
    let reply: Record<string, any> | undefined;
    try {
      text = await platform.http(address, Main.isCWE ? String(loginVars.token) : formText(fields));
      if (!text) return;
      reply = JSON.parse(text);
    } catch (error) {
      console.log('CheckLoginCommand error : ', error);
      tellFeatures('alert', getLanguage(1000004 /* 连接不上服务器，… */), relogin, true);
      return;
    }
    if (Main.VERSION(Main.PF_KAV)) reply = reply?.data;
    if (reply) assign(loginVars, ObjectUtil.baseClone(reply));
    if (!reply || !this.knowPlayer(reply)) {
      tellFeatures('alert', getLanguage(1000004 /* 连接不上服务器，… */), relogin, false);
      return;
    }
    MvcEventDispatcher.dispatch(CORE, new GetMainServiceEvent());
    if (Main.VERSION(Main.PF_KAV)) {
      Main.startFun('arriveEntranceLog');
      Main.startFun('getGameSetting');
    }
  }

  /** Takes the account from the reply. Returns false if there is none, as nobody can be signed in then. */
  private knowPlayer(reply: Record<string, any>): boolean {
    const { loginVars } = Main;
    console.log('验证::: ', Object.keys(loginVars).join());
    loginVars.openid = loginVars.open_id = accountIn(reply);
    loginVars.osType = globalThis.device === 'android' ? 1 : 2;
    if (Main.VERSION(Main.PF_ORN) && reply.uid) offerOfChannel(Number(reply.usertype) === 1);
    else if (Main.is_nak) {
      RoleData.instance.bind = String(reply.bind) !== '0';
      Main.startFun('registRole');
    }
    return !!loginVars.openid;
  }
}

/** The account's id, or 0. Channels have different names for it. */
function accountIn({ openid, open_id, uid }: Record<string, any>): string | number {
  if (Main.VERSION(Main.PF_ORN) && uid) return uid;
  if (Main.VERSION(Main.PF_MOV)) return open_id || 0;
  if (Main.VERSION(Main.PF_RUN)) return openid || 0;
  return openid || open_id || 0;
}

/**
 * Notes which favours the channel rewards: 0 if it offers none, 1 if the player can do it, 2 if the player has done it
 * there.
 */
function offerOfChannel(isOffered: boolean): void {
  const { focus, verify } = Main.loginVars;
  const stateOf = (done: unknown) => (isOffered ? (String(done) === '1' ? 2 : 1) : 0);
  const is_share = isOffered ? 1 : 0;
  assign(Main.gameSettingData, { is_share, is_focus: stateOf(focus), is_realverify: stateOf(verify) });
}

/** The address and the fields with which each channel checks a login. */
function checkOfChannel(): { address: string; fields: Record<string, string> } {
  const { loginVars } = Main;
  const { PF_KAV, PF_MOV, PF_RUN, PF_DAV, PF_OKA1, PF_OKA4 } = Main;
  const { pf, token = '', gameid = '', openid = '', httpProtocol } = loginVars;
  const service = `${ConfigManager.instance.getConfig('mainServer') ?? ''}api/user_info/`;
  const pick = (...names: string[]) => Object.fromEntries(names.map((name) => [name, loginVars[name] ?? '']));
  const check = (fields: Record<string, string>, address = `${service}${pf}/`) => ({ address, fields });
  const inApp = `${service}1/${pf}/`;
  if (Main.VERSION(PF_KAV)) {
    const fields = pick('game_id', 'app_id', 'game_key', 'timestamp', 'nonce', 'ticket', 'signature', 'login_type');
    const protocol = Number(httpProtocol) === 1 ? 'https' : 'http';
    return check(fields, `${protocol}://${getConfig('ticketService')}/user/getticketuserinfo`);
  }
  if (Main.VERSION(Main.PF_ORN)) {
    return check({ cmd: 'checkUserToken', userToken: token, gameid }, `https://${getConfig('tokenService')}/login`);
  }
  if (Main.VERSION(PF_MOV, PF_RUN)) return check({ code: getConfig('loginCode') ?? '' });
  if (Main.VERSION(PF_DAV)) return check(pick('stime', 'game_key', 'ticket', 'sign'));
  if (Main.isZEBType) return check(pick('code'));
  if (Main.is_ELO) return check(pick('appkey', 'access_token'));
  if (Main.VERSION(PF_OKA1)) return check({ token, userID: openid });
  if (Main.VERSION(PF_OKA4)) {
    return check({ ...pick('userId'), sid: loginVars.srid ?? '', ...pick('channel', 'version', 'ext') });
  }
  if (Main.isDAV) return check({ token, osType: globalThis.device === 'android' ? '1' : '2' }, inApp);
  if (Main.is_solt) {
    const names = ['token', 'uid', 'app_id', 'channelId', 'channelCode', 'channel_uid', 'user_token', 'username'];
    return check(pick(...names), inApp);
  }
  return Main.isCWE ? check({ token }, inApp) : check({ token });
}

/** Has a report about the role signed, and hands it to the channel's page. */
export const GetSignCommand = command(GetSignEvent, async ({ data }) => {
  const { new: isNew, ...role } = data;
  const service = `${ConfigManager.instance.getConfig('mainServer') ?? ''}openapi/get_sign/${Main.loginVars.pf}/`;
  try {
    const text = await platform.http(`${service}?${formText(role)}`, '');
    if (!text) return;
    const { sign, timestamp } = JSON.parse(text);
    Main.startFun(isNew ? 'createRoleLog' : 'loginRole', { ...role, sign, timestamp });
  } catch {
    // Logging the error itself would show the whole address with the role's fields.
    console.log('error : ', service);
  }
});

/** Posts a form for the channel's page. Nobody needs the answer. */
export const SendRequestCommand = command(SendRequestEvent, async ({ url, data = '' }) => {
  try {
    const reply = JSON.parse(await platform.http(url, Main.VERSION(Main.PF_TIK) ? undefined : data));
    for (const name of Object.keys(reply)) console.log('SendRequestCommand:', name);
  } catch (error) {
    console.log('SendRequestCommand error : ', error instanceof Error ? error.name : '');
  }
});
