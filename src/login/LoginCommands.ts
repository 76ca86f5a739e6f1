import { GameData } from '../config/loading/gameData';
import { CORE, SCENE_ID_MAIN } from '../core/constants';
import { command } from '../core/mvc/command';
import { MvcEventDispatcher } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { HongDianData } from '../core/redDots/HongDianData';
import { getConfig, isTestBuild } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { showLoading } from '../core/startup/StartUp';
import { TimeInfoEvent } from '../core/time/TimeInfoCommand';
import { LoadingComponent } from '../core/ui/LoadingComponent';
import { LoadManager } from '../core/ui/LoadManager';
import { SceneManager } from '../core/ui/SceneManager';
import { clock } from '../engine/clock';
import { formText } from '../engine/http';
import { platform } from '../engine/platform';
import { report } from '../engine/report';
import { RoleData } from '../player/RoleData';
import { LoginData, type ServerVo } from './LoginData';
import type { LoginDavShopEvent } from './LoginEvents';
import { LoginEvent } from './LoginEvents';

const RETRY = 3000;

/** Finds the server that the player was on last, or the newest one, and connects to it. */
export class GetMainServiceCommand {
  async execute(): Promise<void> {
    const { loginVars } = Main;
    loginVars.openid ||= deviceAccount();
    const form = formText({ openid: loginVars.openid });
    console.log('请求服务器列表.', form);
    try {
      const address = `${getConfig('mainServer') ?? ''}api/zones/1/${loginVars.pf}`;
      this.result(JSON.parse(await platform.http(address, form)));
    } catch (error) {
      report('server list', error);
      clock.after(RETRY, () => this.execute());
    }
  }

  private result(reply: { server_list: ServerVo[]; last_server_list?: string }): void {
    const data = LoginData.instance;
    data.hasConnect = true;
    data.listArray = reply.server_list.sort((a, b) => a.id - b.id);
    data.curVo = data.getServer(reply.last_server_list?.split(';')[0] ?? '') ?? data.getNewSever();
    if (!data.curVo) return;
    const { id, ip, port } = data.curVo;
    Main.loginVars.sid = id;
    data.url = `ws://${ip}:${port}/websocket`;
    data.update++;
    connectUrl();
  }
}

/** A player without a channel is known by the device. */
function deviceAccount(): string {
  const account = platform.storage.get('account') || `guest${Math.random().toString(36).slice(2, 10)}`;
  platform.storage.set('account', account);
  return account;
}

/** Connects to the chosen server and signs in there. */
export function connectUrl(): void {
  const { url, account } = LoginData.instance;
  const service = SocketService.instance;
  showLoading(2);
  service.connectFun = () => MvcEventDispatcher.dispatch(CORE, new LoginEvent(account));
  service.connectByURL(url);
}

export const LoginCommand = command(RmList.CMD_LOGIN, {
  body({ account }: LoginEvent) {
    const { loginVars } = Main;
    const { openid, pf, sid } = loginVars;
    return isTestBuild() ? { openid: account, pf: 1, sid: 1 } : { openid, pf, sid, date: loginVars };
  },
  reply(role: Record<string, any> | undefined) {
    if (!role) return;
    if (!isTestBuild()) GameData.instance.finish();
    fillRole(role);
    LoadManager.instance.loadGroup('ui', () => {
      LoadingComponent.instance.hide();
      MvcEventDispatcher.dispatch(CORE, new TimeInfoEvent());
      SceneManager.instance.showScene(SCENE_ID_MAIN);
    });
  },
});

/** Hands the channel's renewed login code to the game server. */
export const ReLoginCommand = command(RmList.RE_LOGIN, {
  body() {
    const { openkey, code } = Main.loginVars;
    return { code: Main.VERSION(Main.PF_TIK) ? openkey : code };
  },
});

export class LoginDavShopCommand {
  execute({ data: { isOpen, showNotification } }: LoginDavShopEvent): void {
    Object.assign(LoginData.instance, { davShopBol: isOpen, davShopNote: showNotification });
    HongDianData.instance.update++;
  }
}

/** Fields of the reply that the player record has under other names. */
const renamed = {
  nickname: 'nickName',
  heroExp: 'hero_exp',
  heroSoul: 'hero_soul',
  heroPoint: 'hero_point',
  starPoint: 'star_point',
  lordPoint: 'lord_points',
  msMedal: 'ms_medal',
  dragonCoin: 'dragon_coin',
} as const;
const same = [
  ...['pid', 'gold', 'copper', 'roleid', 'dungeonId', 'passCnt', 'level', 'exp', 'iron', 'vip', 'arrow', 'renown'],
  ...['stardust', 'active', 'achieve', 'officialId', 'gongxun', 'titleId', 'pictureId', 'hd_shenchong', 'hd_shenqi'],
  ...['reconntionToken', 'createRoleTime', 'oppenServerTime'],
];

function fillRole(reply: Record<string, any>): void {
  const role: Record<string, any> = RoleData.instance;
  for (const name of same) role[name] = reply[name] ?? 0;
  for (const [from, to] of Object.entries(renamed)) role[to] = reply[from] ?? 0;
  Object.assign(role, reply.resData);
}
