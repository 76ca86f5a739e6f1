import { ConfigManager } from '../config/loading/ConfigManager';
import { POP_ID_ANTIADDICTION, SCENE_ID_LOGIN } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { command } from '../core/mvc/command';
import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { LoadingComponent, showLoading } from '../core/ui/LoadingComponent';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import { assign } from '../engine/assign';
import { formText } from '../engine/http';
import { platform } from '../engine/platform';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { entersAtOnce, startGame } from './connect';
import { LoginData, type ServerVo } from './LoginData';
import { AntiAddictionEvent, GetMainServiceEvent } from './LoginEvents';
import { ServiceDefinition } from './tables';

/** Answer of the login service: the player has to prove their identity. */
const UNVERIFIED = 3;
const REFUSED = 3;

interface ZoneList {
  server_list: Omit<ServerVo, 'name'>[];
  /** Ids of the servers that the account was on, the last one first: "12;7". */
  last_server_list?: unknown;
  auth_status?: number;
  /** Time left to play; absent where nothing limits it. */
  remain_time?: number | null;
}

/** A request for the list of servers that was sent before the list is needed. */
class Expected {
  question = '';
  answer?: Promise<string>;
}

/** Requests the list of servers early: it arrives while a phone still reads its tables. */
export function expectList(): void {
  const expected = single(Expected);
  const question = [addressOfList(), formText(playerOfChannel())] as const;
  expected.question = question.join();
  expected.answer = platform.http(...question);
  // A failure needs no handling here, as `askForList` then asks again.
  expected.answer.catch(() => {});
}

function askForList(address: string, player: string): Promise<string> {
  const expected = single(Expected);
  const { question, answer } = expected;
  expected.answer = undefined;
  const ask = () => platform.http(address, player);
  return answer && question === [address, player].join() ? answer.catch(ask) : ask();
}

/** Fetches the list of game servers, and lets the player choose one. */
export class GetMainServiceCommand {
  static readonly event = GetMainServiceEvent;

  async execute(): Promise<void> {
    Main.loginVars.openid ||= Main.loginVars.open_id;
    const player = playerOfChannel();
    // The log shows only the names of the fields, because an account's id is enough to sign in to it.
    console.log('请求服务器列表.', Object.keys(player).join());
    let reply: ZoneList;
    try {
      reply = readList(await askForList(addressOfList(), formText(player)));
    } catch (error) {
      console.log('GetMainServiceCommand : ', error);
      LoadingComponent.instance.hide();
      const retry = () => SignIn.instance.refresh();
      tellFeatures('alert', getLanguage(1000004 /* 连接不上服务器，… */), retry, retry);
      return;
    }
    LoginData.instance.hasConnect = true;
    if (getConfig('showLog')) console.log('获取服务器列表成功...', reply);
    if (mayPlay(reply)) this.take(reply.server_list, reply.last_server_list);
  }

  private take(servers: Omit<ServerVo, 'name'>[], known: unknown): void {
    const login = LoginData.instance;
    const { gameid } = Main.loginVars;
    login.setServers(servers.map((server) => ({ ...server, name: ServiceDefinition.instance.getService(server.id) })));
    if ((gameid && gameid === getConfig('gameid')) || Main.isDAVApp) login.bol = true;
    if (known && typeof known === 'string') {
      login.lastList = known.split(';');
      login.curVo = login.getServer(login.lastList[0]);
      login.bol = Main.VERSION(Main.PF_RUN);
    }
    if (!login.curVo && servers.length) {
      login.curVo = login.getNewSever();
      showLoading(0);
    }
    login.setUrl();
    if (entersAtOnce()) startGame();
    else {
      platform.expectSocket(login.url);
      SceneManager.instance.showScene(SCENE_ID_LOGIN);
    }
    login.update++;
  }
}

/** Reads the list. Throws if something else has answered, such as the sign-in page of a café's network. */
function readList(text: string): ZoneList {
  const reply: ZoneList | null = JSON.parse(text);
  const isList = Array.isArray(reply?.server_list) && reply.server_list.every((server) => Number(server?.id) > 0);
  if (!isList) throw new Error('no list of servers');
  return reply!;
}

/** Whether the player has time left to play. Players who still have to prove their identity are asked to do so. */
function mayPlay({ auth_status = 0, remain_time }: ZoneList): boolean {
  assign(RoleData.instance, { auth_status, remain_time: remain_time ?? undefined });
  if (auth_status === UNVERIFIED) PopUpManager.instance.showPopUp(POP_ID_ANTIADDICTION);
  const isOver = typeof remain_time === 'number' && remain_time <= 0;
  if (isOver) tellFeatures('showAntiAddiction');
  return !isOver;
}

function addressOfList(): string {
  const { platformid, httpProtocol, sdkindx, pf } = Main.loginVars;
  const { PF_TIK, PF_KAV, PF_FEL, PF_BEX } = Main;
  const isBex = Main.VERSION(PF_BEX);
  const isSecure = Main.VERSION(PF_KAV, PF_FEL) ? Number(httpProtocol) === 1 : isBex && !!httpProtocol;
  const service = ConfigManager.instance.getConfig(isSecure ? 'mainServerHttps' : 'mainServer') ?? '';
  return `${service}api/zones/1/${Number(platformid) === PF_TIK ? PF_TIK : isBex ? sdkindx : pf}`;
}

/** The fields that name the player. Each channel has the account's id in another login variable. */
function playerOfChannel(): Record<string, string> {
  const { loginVars } = Main;
  const { PF_KAV, PF_KAV_MIN, PF_ORN, PF_MOV, PF_RUN, PF_TIK, PF_DAV, PF_FEL, PF_LOR, PF_PIM, PF_GORA } = Main;
  const { open_id = '', username, zebesuid, uid, platform } = loginVars;
  if (Main.VERSION(PF_KAV, PF_ORN, PF_MOV, PF_RUN, PF_KAV_MIN)) return { openid: open_id };
  if (Main.VERSION(PF_DAV)) Main.gameSettingData.is_share = 1;
  if (Main.VERSION(PF_FEL)) loginVars.openid = username;
  if (Main.VERSION(PF_LOR)) loginVars.openid = open_id;
  if (Main.VERSION(PF_PIM)) loginVars.openid = loginVars.open_id = zebesuid;
  if (Main.VERSION(PF_GORA)) loginVars.openid = loginVars.open_id = uid;
  const { openid = '' } = loginVars;
  return Number(loginVars.platformid) === PF_TIK ? { openid, platform } : { openid };
}

/** Hands name and identity number to the login service. Neither is kept here, nor logged. */
export const AntiAddictionCommand = command(AntiAddictionEvent, async ({ id, name }) => {
  const { openid = '', pf } = Main.loginVars;
  const address = `${ConfigManager.instance.getConfig('mainServer') ?? ''}openapi/idcard_auth/1/${pf}`;
  console.log('请求实名认证.');
  let reply: { status?: number; auth_status?: number };
  try {
    reply = JSON.parse(await platform.http(address, formText({ openid, name, idcode: id })));
  } catch (error) {
    console.log('AntiAddictionCommand : ', error);
    LoadingComponent.instance.hide();
    return;
  }
  const { status, auth_status = 0 } = reply;
  LoginData.instance.hasConnect = true;
  console.log('实名认证成功...', status, auth_status);
  if (status === REFUSED) {
    ErrorCode.addLanguage('实名认证失败！');
    PopUpManager.instance.showPopUp(POP_ID_ANTIADDICTION);
    return;
  }
  RoleData.instance.auth_status = auth_status;
  ErrorCode.addLanguage('实名认证成功！');
});
