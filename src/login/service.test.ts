/*
 * Checks the talk with the login service: which request each channel sends, what the client makes
 * of the answer, and how it copes with bad answers or no network. Most tests replace `http` on the
 * game's device, dispatch a login event on CORE, let some game time pass and then read the
 * recorded requests or the state in `LoginData` and `Main`. The last two leave the network aside
 * and test the pages of the server list and the reports that `enterGame` makes.
 */
import { expect, test, vi } from 'vitest';
import { type Game, play } from '../../test/game';
import { CORE, SCENE_ID_LOGIN } from '../core/constants';
import type { LoginReply } from '../core/mvc/command';
import { type MvcEvent, MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { LoadingComponent, showLoading } from '../core/ui/LoadingComponent';
import { SceneManager } from '../core/ui/SceneManager';
import { resources } from '../engine/resources';
import { GuideDefinition } from '../mainscene/tutorial/tables';
import { Alert } from '../widgets/dialogs/Alert';
import { enterGame } from './enter';
import { LoginData } from './LoginData';
import { AntiAddictionEvent, CheckLoginEvent, GetMainServiceEvent, GetSignEvent } from './LoginEvents';

const { PF_KAV, PF_MOV, PF_DAV, PF_DAV_APP, PF_OKA1, PF_OKA4, PF_CWE, PF_BEX, PF_FEL, PF_PIM, PF_TIK, PF_TOM } = Main;

/** The request that the login service gets for an event, on a channel with these login variables. */
async function asked(
  game: Game,
  event: MvcEvent,
  pf: number,
  vars: object = {},
  reply: object = {},
): Promise<string[]> {
  // Every request made during this call gets the same `reply`, including a follow-up such as the
  // list after a login check.
  const http = vi.spyOn(game.device as { http: (url: string, body?: string) => Promise<string> }, 'http');
  http.mockResolvedValue(JSON.stringify(reply));
  // Emptied in place, so that the variables of an earlier row cannot slip into the next request.
  for (const name of Object.keys(Main.loginVars)) delete Main.loginVars[name];
  Object.assign(Main.loginVars, { pf, ...vars });
  MvcEventDispatcher.dispatch(CORE, event);
  // The commands work asynchronously. The spy has to stay until their requests have gone out, so
  // time passes before it is read and restored.
  await game.pass(50);
  // Address and body are joined by a space and decoded, so a request reads like
  // `main/api/user_info/20083/ token=tkn`.
  const calls = http.mock.calls.map((call) => decodeURIComponent(call.join(' ')));
  http.mockRestore();
  return calls;
}

/**
 * Changes the loaded configuration itself, so the settings stay in force for all later requests of
 * the test. The two server names differ to show which one a channel uses: `safe/` appears in the
 * row with `httpProtocol` 1.
 */
function configure(settings: object): void {
  Object.assign(resources.get('config_json'), { mainServer: 'main/', mainServerHttps: 'safe/', ...settings });
}

test('each channel has its own request to check a login', async () => {
  const game = await play();
  configure({ ticketService: 'tickets', tokenService: 'tokens', loginCode: 'c0de' });
  const token = 'tkn';
  for (const [pf, vars, call] of [
    [PF_KAV, { httpProtocol: 1, ticket: 't' }, 'https://tickets/user/getticketuserinfo game_id=&app_id=&game_key='],
    [311, { token, gameid: 'g' }, 'https://tokens/login cmd=checkUserToken&userToken=tkn&gameid=g'],
    [PF_MOV, {}, `main/api/user_info/${PF_MOV}/ code=c0de`],
    [PF_OKA1, { token, openid: 'o' }, `main/api/user_info/${PF_OKA1}/ token=tkn&userID=o`],
    [PF_OKA4, { userId: 'u', srid: 's' }, `main/api/user_info/${PF_OKA4}/ userId=u&sid=s&channel=&version=&ext=`],
    [PF_DAV_APP, { token }, `main/api/user_info/1/${PF_DAV_APP}/ token=tkn&osType=2`],
    [PF_CWE, { token }, `main/api/user_info/1/${PF_CWE}/ tkn`],
    [20083, { token }, 'main/api/user_info/20083/ token=tkn'],
  ] as const) {
    // Looks at the first request alone and for a part of it, since more parameters or a follow-up
    // may come after. The channel number labels a failing row.
    expect((await asked(game, new CheckLoginEvent(), pf, vars))[0], String(pf)).toContain(call);
  }
  // Without a token this channel has nothing to check, and no request goes out at all.
  expect(await asked(game, new CheckLoginEvent(), PF_CWE)).toEqual([]);
});

test('a login check that names no account ends the login, and secrets are never logged', async () => {
  const game = await play();
  const log = vi.spyOn(console, 'log');
  const secrets = { token: 'SECRET1', access_token: 'SECRET2', signature: 'SECRET3' };
  // The answer has a `user_token` but no account, so the single request shows that the list was
  // not asked for. The token is stored all the same, while both forms of the account id become 0.
  expect(await asked(game, new CheckLoginEvent(), 20083, secrets, { user_token: 'SECRET4' })).toHaveLength(1);
  expect(Main.loginVars).toMatchObject({ openid: 0, open_id: 0, user_token: 'SECRET4' });
  expect(game.texts()).toContain('连接不上服务器，请重试。');

  // With an account in the answer, the check leads on to the list by itself. The first request is
  // skipped here, and the second already carries the new `open_id`.
  const [, list] = await asked(game, new CheckLoginEvent(), 20083, secrets, { open_id: 'SECRET7' });
  expect(list).toContain('api/zones/1/20083 openid=SECRET7');
  await asked(game, new AntiAddictionEvent({ id: 'SECRET5', name: '王小明' }), 20083, {}, { status: 3 });
  // Failed requests take other paths through the commands, and an error message could easily
  // contain an address or a body. So all three events are sent once more without a network.
  game.device.online = false;
  const role = { sign: 'SECRET6' };
  for (const event of [
    new CheckLoginEvent(),
    new GetSignEvent({ data: role }),
    new AntiAddictionEvent({ id: 'SECRET5', name: '王' }),
  ]) {
    MvcEventDispatcher.dispatch(CORE, event);
  }
  await game.pass(50);
  // One pattern covers all numbered secrets and the first character of both names, so the spy has
  // to be in place before the first request.
  expect(log.mock.calls.flat().map(String).join()).not.toMatch(/SECRET|王/);
});

test('each channel has its own request for the list of servers, and its own address to reach them', async () => {
  const game = await play();
  configure({ relay1: 'r1', relay2: 'r2', wssServer: 'wss://gate/' });
  // The list of last servers has to be a text, so the client ignores this number.
  const servers = { server_list: [{ id: 4, state: 1, ip: 'host', port: 7 }], last_server_list: 4 };
  for (const [pf, vars, call, url] of [
    [20083, { open_id: 'o' }, 'main/api/zones/1/20083 openid=o', 'ws://host:7/websocket'],
    [
      PF_FEL,
      { username: 'u', httpProtocol: 1 },
      `safe/api/zones/1/${PF_FEL} openid=u`,
      'wss://r1:8000/wss?url=host:7/websocket',
    ],
    [PF_BEX, { openid: 'o', sdkindx: 5 }, 'main/api/zones/1/5 openid=o', 'ws://host:7/websocket'],
    [PF_PIM, { zebesuid: 'z' }, `main/api/zones/1/${PF_PIM} openid=z`, 'ws://host:7/websocket'],
    [PF_TOM, { openid: 'o' }, `main/api/zones/1/${PF_TOM} openid=o`, 'wss://r2:8000/wss?url=host:7/websocket'],
    [PF_DAV_APP, { openid: 'o' }, `main/api/zones/1/${PF_DAV_APP} openid=o`, 'wss://gate/wss?url=host:7/websocket'],
    [
      1,
      { openid: 'o', platformid: PF_TIK, platform: 'p' },
      `main/api/zones/1/${PF_TIK} openid=o&platform=p`,
      'ws://host:7/websocket',
    ],
  ] as const) {
    // Forgets the server of the row before, so that the address below results from this row's own
    // list.
    LoginData.instance.curVo = undefined;
    expect(await asked(game, new GetMainServiceEvent(), pf, vars, servers)).toEqual([call]);
    expect(LoginData.instance.url).toEqual(url);
  }
  await asked(game, new GetMainServiceEvent(), PF_DAV, { openid: 'o' }, servers);
  expect(Main.gameSettingData.is_share).toBe(1);
});

// In turn: no JSON at all, JSON without an object, an object without the list, a list that is not
// an array, and an array with an empty entry. Each has to end in the same message, not in an
// exception.
test.each(['<html>', 'null', '{}', '{"server_list":{}}', '{"server_list":[null]}'])(
  'the player is told if an answer lists no servers: %s',
  async (answer) => {
    const game = await play();
    // Puts up the loading display first; otherwise its absence at the end would prove nothing.
    showLoading(0);
    Object.assign(game.device, { http: async () => answer });
    MvcEventDispatcher.dispatch(CORE, new GetMainServiceEvent());
    await game.pass(50);
    expect(game.findAll(LoadingComponent)).toEqual([]);
    expect(game.find(Alert).txt.text).toBe('连接不上服务器，请重试。');
  },
);

test('without a list of servers, both buttons of the dialog start the login again', async () => {
  const game = await play();
  // Replaced by an empty function, so that the tap is counted but no new login really starts in
  // the middle of the loop.
  const refresh = vi.spyOn(SignIn.instance, 'refresh').mockReturnValue();
  game.device.online = false;
  for (const button of ['确定', '取消']) {
    MvcEventDispatcher.dispatch(CORE, new GetMainServiceEvent());
    await game.pass(500);
    // Cleared right before the tap, so the count belongs to the button and not to anything that
    // happened while the dialog opened.
    refresh.mockClear();
    await game.tap(button);
    expect(refresh).toHaveBeenCalledOnce();
  }
});

// The numbers are the requests that fail at the start and the requests for the list expected in
// total.
test.each([
  ['once', 0, 1],
  ['again after the network has failed', 1, 2],
])('the list of servers is loaded %s', async (_, misses, calls) => {
  const game = await play({ signsIn: false });
  const { http } = game.device;
  const asked: string[] = [];
  const ask = async (url: string, body?: string) => {
    asked.push(url);
    // The current request is already in `asked` here. With `misses` 1, the first request sees a
    // length of 1 and fails, and the second sees 2 and goes through. As the failed one was for the
    // list too, the total is 2.
    if (asked.length <= misses) throw new Error('no network');
    return http(url, body);
  };
  Object.assign(game.device, { http: ask });
  // The replaced `http` takes effect with this restart, which goes through the whole start again.
  await game.restart();
  expect(asked.filter((url) => url.includes('api/zones')).length).toEqual(calls);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_LOGIN);
});

test('the list of servers has pages of eight, the newest first', async () => {
  await play();
  const login = LoginData.instance;
  const server = (id: number, state = 1) => ({ id, state, ip: '', port: 0, name: '' });
  // 17 servers make two full pages and one over. Pages are filled from the oldest server, so the
  // newest page is the short one, with 17 alone. The servers last played on come before it as a
  // page of their own, with their ids as text.
  login.setServers(Array.from({ length: 17 }, (_, k) => server(17 - k)));
  login.lastList = ['12', '7'];
  const pages = login.areaArray.map((page) => {
    // `setServiceList` fills `list` for the page in `nowIdx`, so the index has to be set first.
    login.nowIdx = page;
    login.setServiceList();
    return login.list;
  });
  expect(pages).toEqual([['12', '7'], [17], [9, 10, 11, 12, 13, 14, 15, 16], [1, 2, 3, 4, 5, 6, 7, 8]]);
  // Server 3 has the highest id but state 0, which means closed, so the newest usable one is 2. If
  // all are closed, as in the next list, the result is still a server and not undefined.
  login.setServers([server(3, 0), server(1), server(2, 2)]);
  expect(login.getNewSever()?.id).toBe(2);
  login.setServers([server(3, 0), server(1, 0)]);
  expect(login.getNewSever()?.id).toBe(1);
  // The id may be given as text, as it stands in `lastList`, although the server itself has a
  // number.
  expect(login.getServer('3')?.id).toBe(3);
});

test('a login reports the role to the page, and knows which lessons are complete', async () => {
  const game = await play({ learns: true });
  await game.pass(300);
  const told: unknown[] = [];
  for (const name of ['uprole', 'createRoleLog', 'createRole', 'loginWithServerId']) {
    // Each call becomes one entry with its name and arguments, so the comparison also covers the
    // order and any extra argument.
    globalThis.page!.functions[name] = (...args) => told.push([name, ...args]);
  }
  const role = {
    pid: 7,
    nickname: 'Ann',
    dungeonId: 4,
    level: 3,
    sign: 's',
    resData: { gold: 9, devote: 2 },
  } as Partial<LoginReply> as LoginReply;
  enterGame(role, false);
  // `loginWithServerId` goes out 300 after the login, so a shorter wait would miss it.
  await game.pass(300);
  expect(told).toEqual([['uprole', 1], ['createRoleLog'], ['createRole'], ['loginWithServerId']]);
  expect(Main.loginVars).toMatchObject({ role_id: 7, role_name: 'Ann', role_level: 3, signature: 's' });
  const done = (group: number) => GuideDefinition.instance.isGuideComplete(group);
  expect([101, 102, 103, 105, 106, 108].map(done)).toEqual([true, true, true, true, false, false]);
  // The same role again, now as a returning player: `uprole` changes from 1 to 2, and both calls
  // about a newly created role are gone.
  told.length = 0;
  enterGame(role, true);
  await game.pass(300);
  expect(told).toEqual([['uprole', 2], ['loginWithServerId']]);
});
