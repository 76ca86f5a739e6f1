import { Data } from '../../core/mvc/data';
import { RunningTime } from '../../core/time/RunningTime';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';

/** A notice of the operators to all players. */
export interface GongGaoInfo {
  id: number;
  title: string;
  /** Markup with places for `time` and `zone`. */
  content: string;
  time: string;
  zone: string;
  /** The main screen shows the notice's button until this time, in milliseconds since 1970. */
  endMsec: number;
}

/** The game's notice. `update` goes up when the player has claimed its reward, `update1` when it was fetched. */
export class GongGaoData extends Data.with({ update: 0, update1: 0 }) {
  static get instance(): GongGaoData {
    return single(GongGaoData);
  }

  myVo?: GongGaoInfo;
  /** The notice whose reward the player has claimed. */
  rewardedId = 0;
  /** Whether the notice hides its reward, as the player has opened it before the login. */
  rewardbol = false;
  private rest = new RunningTime('down');

  /** Seconds for which the main screen still shows the notice's button. */
  get time(): number {
    return this.rest.seconds;
  }

  /** Whether the main screen shows the notice's button. */
  get bol(): boolean {
    return this.time > 0;
  }

  /** Whether the player can claim the notice's reward. */
  get isNew(): boolean {
    return !!this.myVo && this.myVo.id !== this.rewardedId;
  }

  /** Starts the countdown when the server's time is known, or has changed. */
  setTime(now: number): void {
    if (this.myVo && now > 0) this.rest.seconds = (this.myVo.endMsec - now) / SECOND;
  }
}
