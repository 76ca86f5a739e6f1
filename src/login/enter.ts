/*
 * Turns a login reply into a running game. The reply is first copied into `RoleData`, because the
 * later steps read the role from there; then the features and the page are told. Loading comes
 * last, as a chain of callbacks: the `ui` group, `letters` for an existing player, `guide` while
 * the lessons are unfinished, then the ground files, and after them the main scene. `existing`
 * separates a returning player from one who has just been created, and affects both the reports
 * and the chain.
 */
import { TitleDefinition } from '../activity/targets/tables';
import { groundOf } from '../battle/tables';
import { GameData } from '../config/loading/gameData';
import { PowerChange } from '../core/anim/PowerChange';
import { CORE, SCENE_ID_MAIN } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { rememberSight } from '../core/lastSight';
import type { LoginReply } from '../core/mvc/command';
import { MvcEventDispatcher } from '../core/mvc/events';
import { isTestBuild } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { TimeInfoEvent } from '../core/time/TimeInfoCommand';
import { LoadManager } from '../core/ui/LoadManager';
import { SceneManager } from '../core/ui/SceneManager';
import { assign } from '../engine/assign';
import { clock } from '../engine/clock';
import { resources } from '../engine/resources';
import { GuideData } from '../mainscene/tutorial/GuideData';
import { reportRoleStatus } from '../player/channel';
import { RoleData } from '../player/RoleData';
import { GetSignEvent } from './LoginEvents';

/** The server has let the player in: takes the role, begins everything that begins with a login, and shows the game. */
export function enterGame(reply: LoginReply, existing: boolean): void {
  if (!isTestBuild()) GameData.instance.finish();
  setRole(reply);
  tellFeatures('signedIn', reply);
  reportLogin(reply, existing);
  // The steps below load these files one after the other. Requesting all of them now saves time.
  const ground = groundOf(RoleData.instance.nowBattleVo?.boss_map);
  rememberSight('ground', ground);
  // A role without a known title has no `pic`, and then the ground files are requested alone.
  const title = TitleDefinition.instance.find(RoleData.instance.titleId)?.pic;
  void resources.load([...ground, ...(title ? [`${title}_json`, `${title}_png`] : [])]);
  LoadManager.instance.loadGroup('ui', () => {
    PowerChange.instance.start(RoleData.instance);
    MvcEventDispatcher.dispatch(CORE, new TimeInfoEvent());
    const show = async () => {
      // The early request for these files is not awaited, so the scene waits for them here.
      await LoadManager.instance.loadFiles(ground);
      SceneManager.instance.showScene(SCENE_ID_MAIN);
      SceneManager.instance.showNowScene();
    };
    const enter = () => {
      if (GuideData.instance.isEnd()) show();
      else LoadManager.instance.loadGroup('guide', show);
    };
    // New players see few different characters at first. The font with the rare ones loads behind the first screen.
    if (existing) LoadManager.instance.loadGroup('letters', enter);
    else enter();
  });
}

/** Fields that have the same name in the login reply and in `RoleData`. */
const same = [
  ...(['pid', 'roleid', 'pictureId', 'titleId', 'officialId', 'level', 'exp', 'vip', 'createRoleTime'] as const),
  ...(['dungeonId', 'passCnt', 'oppenServerTime'] as const),
  ...(['gold', 'copper', 'iron', 'arrow', 'renown', 'stardust', 'active', 'achieve', 'gongxun'] as const),
  ...(['hd_shenchong', 'hd_shenqi', 'reconntionToken'] as const),
];

function setRole(reply: LoginReply): void {
  const role = RoleData.instance;
  // A field that the reply leaves out becomes 0 instead of keeping its old value, so the amounts
  // of a previous player do not survive. A reply without `gold`, for example, sets `gold` to 0.
  const fields = Object.fromEntries(same.map((name) => [name, reply[name] ?? 0]));
  assign(role, fields as Pick<LoginReply, (typeof same)[number]>, {
    nickName: reply.nickname ?? '',
    hero_exp: reply.heroExp ?? 0,
    hero_soul: reply.heroSoul ?? 0,
    hero_point: reply.heroPoint ?? 0,
    star_point: reply.starPoint ?? 0,
    lord_points: reply.lordPoint ?? 0,
    ms_medal: reply.msMedal ?? 0,
    dragon_coin: reply.dragonCoin ?? 0,
  });
  // Has to come after the assignment above so that its values win: if the reply has no `gold` of
  // its own but `resData` is `{ gold: 9 }`, the role ends up with 9.
  assign(role, reply.resData);
  role.worships = Array.isArray(reply.worships) ? [...reply.worships] : [];
}

/** Tells the page around the game, and the channel behind it, which player has signed in. */
function reportLogin({ sign, timestamp }: LoginReply, existing: boolean): void {
  const { pid, nickName, level, vip, power } = RoleData.instance;
  const { loginVars } = Main;
  const checkName = () => Main.startFun('vrMsgSecCheck', nickName);
  loginVars.rolePid = pid;
  // The page gets 2 for a returning player and 1 for a new one. At this point `loginVars` already
  // has the new `rolePid`, but the other role variables are filled in just below.
  Main.startFun('uprole', existing ? 2 : 1);
  assign(loginVars, { role_id: pid, nickname: nickName, role_name: nickName, role_level: level });
  assign(loginVars, { vip_level: vip, score: power, role_sign: sign, signature: sign, timestamp });
  if (!existing) {
    Main.startFun('createRoleLog');
    if (Main.VERSION(Main.PF_KAV_MIN)) checkName();
  }
  if (Main.VERSION(Main.PF_BEX) || Main.is_solt || Main.isDAVApp) reportRoleStatus(existing ? 3 : 2);
  // A new player is reported twice here, first with 2 and then with 3; a returning one just with
  // 3.
  if (Main.isCWE) {
    if (!existing) reportRoleStatus(2);
    reportRoleStatus(3);
  }
  if (!existing && !Main.isDAVApp) Main.startFun('createRole');
  // Goes out for new and returning players alike, but delayed, so it arrives after the calls made
  // directly in this method.
  clock.after(300, () => Main.startFun('loginWithServerId'));
  if (globalThis.NAKpf === 'G') checkName();
  if (Main.VERSION(Main.PF_PIM)) MvcEventDispatcher.dispatch(CORE, new GetSignEvent({ data: roleToSign(existing) }));
}

function roleToSign(existing: boolean): Record<string, any> {
  const { cpgameid, zebesuid, channelid, cpguid, sid, ext, game_area } = Main.loginVars;
  const { nickName, level, vip } = RoleData.instance;
  const role = { cpgameid, zebesuid, channelid, cpguid, rolename: nickName, serverid: sid, level, ext };
  // Spreading `false` adds nothing, so a new role is sent without `servername` and `vip`, and with
  // `new` set to true.
  return { ...role, ...(existing && { servername: game_area, vip }), new: !existing };
}
