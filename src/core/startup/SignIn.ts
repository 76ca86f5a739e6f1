import { clock } from '../../engine/clock';
import { single } from '../../engine/single';
import { Common } from '../Common';
import { tellFeatures } from '../feature';
import { Data } from '../mvc/data';
import { showLoading } from '../ui/LoadingComponent';
import { PopUpManager } from '../ui/PopUpManager';
import { isTestBuild } from './config';
import { Main } from './Main';

/** The first step of signing in, at the start and whenever the player has to sign in again. */
export class SignIn {
  static get instance(): SignIn {
    return single(SignIn);
  }

  startLogin(): void {
    this.clearDate();
    tellFeatures('prepareLogin');
    showLoading(isTestBuild() ? 2 : 0);
    tellFeatures('signIn', false);
  }

  /** Signs in again. On most channels, this reloads the page. */
  refresh(): void {
    const keepsAccount = Main.isZEBType || Main.is_nak || Main.isLoginCheckType;
    this.clearDate();
    if (Main.VERSION(Main.PF_RUN)) Main.startFun('chlian');
    if (!keepsAccount) Main.loginVars.openid = undefined;
    if (Main.VERSION(Main.PF_KAV_MIN, Main.PF_RUN)) {
      clock.after(Main.VERSION(Main.PF_RUN) ? 360 : 0, () => this.startLogin());
    } else if (keepsAccount && !(Main.is_nak && globalThis.isH5)) {
      if (Common.instance.needRelogin) this.startLogin();
      else tellFeatures('signIn', true);
      Common.instance.needRelogin = false;
    } else Main.startFun('torefresh');
  }

  /** Resets everything about the player. The game's tables stay. */
  clearDate(): void {
    PopUpManager.instance.forgetNews();
    tellFeatures('signOut');
    Data.forgetPlayer();
  }
}
