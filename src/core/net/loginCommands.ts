import { CORE } from '../constants';
import { tellFeatures } from '../feature';
import { command } from '../mvc/command';
import { MvcEventDispatcher, push } from '../mvc/events';
import { Main } from '../startup/Main';
import { SignIn } from '../startup/SignIn';
import { getLanguage } from '../text/LanguageManager';
import { TimeInfoEvent } from '../time/TimeInfoCommand';
import { LoginChlianEvent, Reconnection } from './Reconnection';
import { RmList } from './RmList';
import { SocketService } from './SocketService';

/** The server has ended the login. */
class LoginErrorEvent extends push<{ command: string; type?: number }>('core.LoginErrorEvent') {}

/** Ids of the texts that tell the player why the login has ended, by push id. */
// “连接不上服务器，请重试。” “登录已失效，请重新登录。” “账号已在别处登录。”
const reasons: Record<string, number> = { 1003: 1000004, 1004: 1000005, 1005: 1000006 };

/** Push id for players under age who have played enough today, or at the wrong hour. */
const ANTI_ADDICTION = '1017';

export const LoginErrorCommand = command(LoginErrorEvent, ({ data: { command: id, type } }) => {
  console.log('账号异常 退出!', id);
  Reconnection.instance.signedOut();
  if (id === ANTI_ADDICTION) {
    if (type === 1 || type === 2) tellFeatures('showAntiAddiction');
    return;
  }
  if (id === '1004') Main.startFun('logout');
  tellFeatures('alert', getLanguage(reasons[id]), () => SignIn.instance.refresh(), false);
});

export const LoginChlianCommand = command(LoginChlianEvent, RmList.CHONGXING_LOGIN, {
  body: (_) => ({ reconntionToken: SocketService.instance.reconntionToken }),
  reply(role) {
    Reconnection.instance.answered(true);
    if (!role) return;
    // The clock may be wrong after the connection was lost. Times that features ask for count by it, so it comes first.
    MvcEventDispatcher.dispatch(CORE, new TimeInfoEvent());
    tellFeatures('linkRestored', role);
  },
  refused: () => Reconnection.instance.answered(false),
});
