import { Data } from '../../core/mvc/data';
import { RunningTime } from '../../core/time/RunningTime';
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
  /** Whether the notice shows its reward; opened before the login, it has none. */
  rewardbol = false;
  private rest = new RunningTime('down');

  /** Seconds for which the notice is still offered. */
  get time(): number {
    return this.rest.seconds;
  }

  /** The main screen offers it. */
  get bol(): boolean {
    return this.time > 0;
  }

  /** Whether the notice's reward waits. */
  get isNew(): boolean {
    return !!this.myVo && this.myVo.id !== this.rewardedId;
  }

  /** The server's clock is known, or tells the time anew. */
  setTime(now: number): void {
    if (this.myVo && now > 0) this.rest.seconds = (this.myVo.endMsec - now) / 1000;
  }
}
