import { getLanguage } from '../core/text/LanguageManager';
import { timeLeft } from '../core/time/countdown';
import { ServerClock } from '../core/time/ServerClock';
import { TimerUtil } from '../core/time/TimerUtil';
import { DAY, HOUR, MINUTE } from '../engine/units';
import { RoleData } from '../player/RoleData';
import type { MainScenePanel } from './MainScenePanel';

/** After a rise in level the server may close the boss for a while. Then a clock stands in place of the button. */
export class BossLock {
  /** The server's time until which the boss is closed. */
  private until = 0;

  constructor(
    private screen: MainScenePanel,
    private changed: () => void,
  ) {
    screen.watch(RoleData.instance, ['guajtimeUpdate'], () => this.show());
  }

  show(): void {
    const { isGuajTime } = RoleData.instance;
    this.until = ServerClock.instance.mvcTime + isGuajTime;
    TimerUtil.delFun(this.showWait);
    if (isGuajTime > 0) TimerUtil.addFun(this.showWait, true);
    else this.close(false);
  }

  /** Updates the clock, also while the player is elsewhere. */
  private showWait = (): void => {
    const left = timeLeft(this.until);
    RoleData.instance.isGuajTime = left;
    if (left > 0) {
      this.close(true);
      // “养精蓄锐”
      this.screen.fireNum.markup = `${getLanguage(1001020)}\n<font color="#00ff36">${waitOf(left)}</font>`;
    } else this.show();
  };

  private close(isClosed: boolean): void {
    const { fireBtn, fireBtn0 } = this.screen;
    if (fireBtn0.visible === isClosed) return;
    fireBtn0.visible = isClosed;
    fireBtn.visible = !isClosed;
    this.changed();
  }
}

/** Shows days and hours, or hours and minutes. The least is one minute. */
function waitOf(ms: number): string {
  const [days, hours] = [Math.floor(ms / DAY), Math.floor((ms % DAY) / HOUR)];
  if (days) return getLanguage(1004312 /* {0}天{1}小… */, days, Math.max(1, hours));
  const minutes = Math.max(1, Math.floor((ms % HOUR) / MINUTE));
  return `${hours ? hours + getLanguage(1001021 /* 小时 */) : ''}${minutes}${getLanguage(1001022 /* 分钟 */)}`;
}
