import { SkillDefinition } from '../battle/tables';
import { GameData } from '../config/loading/gameData';
import { DebrisDefinition } from '../config/tables/DebrisDefinition';
import { ItemDefinition } from '../config/tables/ItemDefinition';
import { CORE, SCENE_ID_MAIN } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { hasPlayed } from '../core/lastSight';
import { MvcEventDispatcher } from '../core/mvc/events';
import { SocketService } from '../core/net/SocketService';
import { getConfig, isTestBuild } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { LoadingComponent, showLoading } from '../core/ui/LoadingComponent';
import { SceneManager } from '../core/ui/SceneManager';
import { assign } from '../engine/assign';
import { resources } from '../engine/resources';
import { BattleDefinition } from '../mainscene/campaign/tables';
import { GuideDefinition } from '../mainscene/tutorial/tables';
import { UnitDefinition } from '../player/hero/tables';
import { LoginData } from './LoginData';
import { LoginEvent } from './LoginEvents';

/** Connects to the chosen server and signs in there. */
export function connectUrl(): void {
  const service = SocketService.instance;
  showLoading(2);
  service.connectFun = () => {
    MvcEventDispatcher.dispatch(CORE, new LoginEvent({ account: LoginData.instance.account }));
    if (!isTestBuild()) readFirstTables();
  };
  service.failFun = () => {
    LoadingComponent.instance.hide();
    LoginData.instance.loginBtnChange++;
    tellFeatures('alert', getLanguage(1000004 /* 连接不上服务器，… */), connectUrl, true);
  };
  service.connectByURL(LoginData.instance.url);
}

/** Reads the tables that the main screen needs first. A slow phone has time for that while the server answers. */
function readFirstTables(): void {
  GameData.instance.finish();
  const tables = [ItemDefinition, DebrisDefinition, UnitDefinition, BattleDefinition, GuideDefinition, SkillDefinition];
  for (const table of tables) void table.instance;
}

/** Starts the game on the chosen server. Returns false if the server is closed. */
export function startGame(): boolean {
  const { curVo } = LoginData.instance;
  if (curVo?.state === 0) {
    ErrorCode.addCode(Codes.closed);
    LoadingComponent.instance.hide();
    SceneManager.instance.showNowScene();
    return false;
  }
  if (!curVo || (Main.is_ELO && !hasAccount())) {
    Main.startFun('loginPf1');
    return false;
  }
  assign(Main.loginVars, { sid: curVo.id, game_area: curVo.name });
  SceneManager.instance.showNowScene();
  connectUrl();
  // New players see few different characters at first. The font with the rare ones loads behind the first screen.
  const letters = hasPlayed() ? ['letters'] : [];
  void resources.load(['ui', SCENE_ID_MAIN, ...letters]);
  return true;
}

/** New players of some channels have already chosen the game there, so they skip the login screen. */
export function entersAtOnce(): boolean {
  const { lastList, curVo } = LoginData.instance;
  const { gameid } = Main.loginVars;
  const isNew = lastList.length === 0 && !!curVo?.state;
  return isNew && !!gameid && gameid !== getConfig('gameid') && !Main.VERSION(Main.PF_SOLT1);
}

/** Some channels write "null" where they know no account. */
export function hasAccount(): boolean {
  const { openid } = Main.loginVars;
  return !!openid && openid !== 'null';
}
