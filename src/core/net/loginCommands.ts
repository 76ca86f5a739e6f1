import { CORE } from '../constants';
import { tellFeatures } from '../feature';
import { command } from '../mvc/command';
import { event, MvcEventDispatcher, push } from '../mvc/events';
import { Main } from '../startup/Main';
import { StartUp } from '../startup/StartUp';
import { getLanguage } from '../text/LanguageManager';
import { TimeInfoEvent } from '../time/TimeInfoCommand';
import { Alert3 } from './Alert3';
import { Reconnection } from './Reconnection';
import { RmList } from './RmList';
import { SocketService } from './SocketService';

/** The server ends the login. */
export class LoginErrorEvent extends push<{ command: string; type?: number }>('core.LoginErrorEvent') {}

/** What the player is told, by push id. */
const reasons: Record<string, number> = { 1003: 1000004, 1004: 1000005, 1005: 1000006 };

/** Under age: played enough for today, or at the wrong hour. */
const ANTI_ADDICTION = '1017';

export class LoginErrorCommand {
  execute({ data: { command: id, type } }: LoginErrorEvent): void {
    console.log('账号异常 退出!', id);
    Reconnection.instance.signedOut();
    if (id === ANTI_ADDICTION) {
      if (type === 1 || type === 2) tellFeatures('showAntiAddiction');
      return;
    }
    if (id === '1004') Main.startFun('logout');
    tellFeatures('alert', getLanguage(reasons[id]), () => StartUp.instance.refresh(), false);
  }
}

/** A lost link is back: the player has to be known there again. */
export class LoginChlianEvent extends event('core.LoginChlianEvent') {}

export const LoginChlianCommand = command(RmList.CHONGXING_LOGIN, {
  body: (_: LoginChlianEvent) => ({ reconntionToken: SocketService.instance.reconntionToken }),
  reply(role) {
    Reconnection.instance.answered();
    Alert3.instance.hide();
    if (!role) return;
    tellFeatures('linkRestored', role);
    // Nothing has set the clock right since the link was lost.
    MvcEventDispatcher.dispatch(CORE, new TimeInfoEvent());
  },
  refused() {
    Reconnection.instance.answered();
    Alert3.instance.hide();
    Alert3.instance.show(0);
  },
});
