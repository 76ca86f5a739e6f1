import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { RunningTime } from '../../core/time/RunningTime';
import { TimerUtil } from '../../core/time/TimerUtil';
import { single } from '../../engine/single';

/** What the operators tell all players. */
export interface GongGaoInfo {
  id: number;
  title: string;
  /** Markup with places for the time and the zone. */
  content: string;
  time: string;
  zone: string;
  /** Until then the notice is offered on the main screen. */
  endMsec: number;
}

/** The game's notice. `update` goes up when its reward was claimed, `update1` when it was fetched. */
export class GongGaoData extends Data.with({ update: 0, update1: 0 }) {
  static get instance(): GongGaoData {
    return single(GongGaoData);
  }

  myVo?: GongGaoInfo;
  /** The notice whose reward the player has. */
  rewardedId = 0;
  /** The main screen offers it. */
  bol = false;
  /** Whether the notice shows its reward; opened before the login, it has none. */
  rewardbol = false;
  private rest = new RunningTime('down');

  /** Seconds for which the notice is still offered. */
  get time(): number {
    return this.rest.seconds;
  }

  /** Whether the notice's reward waits. */
  get isNew(): boolean {
    return !!this.myVo && this.myVo.id !== this.rewardedId;
  }

  /** The server's clock is known, or tells the time anew. */
  setTime(now: number): void {
    if (!this.myVo || now <= 0) return;
    this.rest.seconds = (this.myVo.endMsec - now) / 1000;
    if (this.time <= 0) return;
    this.bol = true;
    this.timeupdate();
  }

  timeupdate(): void {
    TimerUtil.addFun(this.countDown);
  }
  private countDown = (): void => {
    if (this.time > 0) return;
    TimerUtil.delFun(this.countDown);
    this.bol = false;
    HongDianData.instance.update++;
  };
}
