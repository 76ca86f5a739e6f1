/*
 * Ties the login into the rest of the game and decides how each channel gets from its start to the
 * list of servers. `firstStep` picks the step from the flags on `Main` and the token, and `signIn`
 * carries it out, either by calling the page or by dispatching an event to the commands registered
 * here. Channels that wait for a token come back through the `login` callback. The other callbacks
 * are the page's way into the game, for the back key, a new login or the result of a name check.
 */
import { GameData } from '../config/loading/gameData';
import { CORE, POP_ID_ANTIADDICTION, SCENE_ID_LOGIN } from '../core/constants';
import { feature, tellFeatures } from '../core/feature';
import { controller, type MvcEvent, MvcEventDispatcher } from '../core/mvc/events';
import { Reconnection } from '../core/net/Reconnection';
import { isTestBuild } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { signOf } from '../core/ui/places';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { Stage } from '../engine/stage';
import { GuideData } from '../mainscene/tutorial/GuideData';
import { reportRoleStatus, SHOP } from '../player/channel';
import { AntiAddictionPanel } from './AntiAddictionPanel';
import { AntiAddictionPop } from './AntiAddictionPop';
import { CheckLoginCommand, GetSignCommand, SendRequestCommand } from './CheckLoginCommands';
import { connectUrl } from './connect';
import {
  CreateRoleCommand,
  LoginCommand,
  LoginDavShopCommand,
  LoginGameCommand,
  ReLoginCommand,
} from './LoginCommands';
import { LoginData } from './LoginData';
import { CheckLoginEvent, GetMainServiceEvent, ReLoginEvent, SendRequestEvent } from './LoginEvents';
import { LoginScene } from './LoginScene';
import { UserAgreement2 } from './UserAgreement2';
import { AntiAddictionCommand, expectList, GetMainServiceCommand } from './ZoneCommands';

const dispatch = (event: MvcEvent) => MvcEventDispatcher.dispatch(CORE, event);

/**
 * The first step towards the list of game servers, by channel. Some channels wait for a token. `tokenArrived` then
 * takes the next step.
 */
function firstStep(): 'channel' | 'check' | 'token' | 'list' {
  const { PF_KAV, PF_ORN, PF_MOV, PF_RUN, PF_RIX, PF_TOM, PF_BEX, PF_HUME, PF_OKA5, PF_OKA8, PF_OKA9 } = Main;
  const { is_ELO, is_nak, is_solt, isCWE, isDAV, isLoginCheckType, isZEBType } = Main;
  const hasToken = !!globalThis.hasInitSdk;
  const { openid } = Main.loginVars;
  const signsInThere =
    is_ELO || isLoginCheckType || (is_nak && !globalThis.isH5) || isDAV || Main.VERSION(PF_OKA5, PF_RIX);
  // Has to come before the 'check' cases, because several flags stand in both lists. A channel
  // with `is_nak` gets 'channel' while it has neither a token nor `isH5`, and 'check' once the
  // token is there.
  if (!hasToken && signsInThere) return 'channel';
  if (
    Main.VERSION(PF_KAV, PF_ORN, PF_MOV, PF_RUN, PF_OKA8, PF_OKA9) ||
    isZEBType ||
    is_nak ||
    isLoginCheckType ||
    is_solt ||
    isCWE ||
    is_ELO ||
    isDAV
  )
    return 'check';
  // The text "null" counts as no account, as in `hasAccount`. Even with a token, this channel goes
  // back to the page as long as it has no `openid`.
  if (Main.VERSION(PF_TOM) && (!openid || openid === 'null')) return 'channel';
  return !hasToken && Main.VERSION(PF_BEX, PF_TOM, PF_HUME) ? 'token' : 'list';
}

function signIn(again: boolean): void {
  // A repeated sign-in skips the list and connects to the address that `LoginData` already holds.
  if (again) connectUrl();
  else if (isTestBuild()) SceneManager.instance.showScene(SCENE_ID_LOGIN);
  else {
    // The step 'token' has no branch below: nothing happens until the page calls `login`, which
    // runs `tokenArrived`.
    const step = firstStep();
    if (step === 'channel') Main.startFun('loginPf');
    else if (step === 'check') dispatch(new CheckLoginEvent());
    else if (step === 'list') dispatch(new GetMainServiceEvent());
  }
}

/** Goes on signing in when the app has handed over its token, unless the list of servers has come without it. */
function tokenArrived(): void {
  if (LoginData.instance.hasConnect || !GameData.instance.documents[1]) return;
  const { is_ELO, is_solt, is_nak, isCWE, isLoginCheckType, isDAV } = Main;
  // PF_BEX, which waits for its token in `firstStep`, has none of these flags and so goes on to
  // the list.
  const isChecked = is_ELO || is_solt || is_nak || isCWE || isLoginCheckType || isDAV;
  dispatch(isChecked ? new CheckLoginEvent() : new GetMainServiceEvent());
}

export const login = feature({
  scenes: { [SCENE_ID_LOGIN]: { view: () => new LoginScene(), fresh: true, topBar: false, bottomBar: false } },
  popups: { [POP_ID_ANTIADDICTION]: () => new AntiAddictionPop() },
  controllers: [
    controller(
      CORE,
      CheckLoginCommand,
      GetMainServiceCommand,
      AntiAddictionCommand,
      GetSignCommand,
      SendRequestCommand,
      LoginCommand,
      CreateRoleCommand,
      LoginGameCommand,
      ReLoginCommand,
      LoginDavShopCommand,
    ),
  ],
  /** The channel's own shop. */
  topIcons: {
    '0.17': {
      sign: () => signOf(Main.isDAVApp && LoginData.instance.davShopBol, LoginData.instance.davShopNote),
      way: () => reportRoleStatus(SHOP),
    },
  },
  showAntiAddiction: () => AntiAddictionPanel.instance.show(),
  configured() {
    // Applies where the list is the very first step. The other channels still need the page, a
    // token or a login check before it.
    if (!isTestBuild() && firstStep() === 'list') expectList();
    // One channel begins the login itself, once the player has agreed to its terms.
    if (!Main.VERSION(Main.PF_SOLT1)) return;
    if (LoginData.instance.getUseXX1()) Main.startFun('toStartLogin');
    else UserAgreement2.instance.show();
  },
  signIn,
  // `startGame` does not connect without `curVo`, so a server has to be chosen again for the next
  // player.
  signOut() {
    LoginData.instance.curVo = undefined;
  },
  callbacks: {
    login: tokenArrived,
    reLogin() {
      // After a lost connection these channels start over with a refresh; in all other cases the
      // relogin command takes over.
      if (Main.isZEBType && Reconnection.instance.isDisconnect) SignIn.instance.refresh();
      else dispatch(new ReLoginEvent());
    },
    /** The phone's back key: closes what is open, or offers to leave. */
    onBackPressed() {
      // A lesson only goes on in the window to which it has led.
      if (Stage.instance.rests() || GuideData.instance.isTrue) return;
      // This call does more than ask: it also closes the window it finds. With one window open,
      // the first press closes it and returns here, and the second press reaches the question
      // below.
      if (UIManager.instance.hasOtherModule()) return;
      tellFeatures('alert', getLanguage(1000008 /* 要离开游戏吗？ */), () => Main.sendToApp('onBackPressedFail'), true);
    },
    sendRequst: (url, data) => dispatch(new SendRequestEvent({ url, data })),
    // The page may send the result as text, hence `Number`. A "0" shows the error, while a "1"
    // raises the counter, so its change is the signal that the name has passed.
    vrMsgSecCheck(result) {
      if (Number(result) === 0) ErrorCode.addCode(Codes.unfitWords);
      else LoginData.instance.checkChange++;
    },
  },
});
