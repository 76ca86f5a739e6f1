import { Data } from '../../core/mvc/data';
import { TimerUtil } from '../../core/time/TimerUtil';
import { single } from '../../engine/single';

/** The chat. Its system channel says something by itself every few minutes. */
export class LiaoTianData extends Data.with({ timeChange: 0 }) {
  static get instance(): LiaoTianData {
    return single(LiaoTianData);
  }

  /** Seconds until the next line of its own. */
  endSec = 0;
  /** Which line that is. */
  tiaonum = 0;

  /** Counts down to the next line; `timeChange` goes up when it is due. */
  hdzaiXianupdate(): void {
    if (this.endSec > 0) TimerUtil.addFun(this.countDown);
    else {
      TimerUtil.delFun(this.countDown);
      this.timeChange++;
    }
  }

  private countDown = (): void => {
    this.endSec--;
    if (this.endSec <= 0) this.hdzaiXianupdate();
  };
}
