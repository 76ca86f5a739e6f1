import { Data } from '../../core/mvc/data';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { ShopHallDefinition } from '../../shop/tables';
import { ActivityData } from '../hub/ActivityData';

/** The timed activities. Those of the same kind run in turn. */
export class TimeHdData extends Data.with({ timeHd7update: 0 }) {
  static get instance(): TimeHdData {
    return single(TimeHdData);
  }

  /** The activity of a kind that runs now; 0 for none. */
  getBol(kind: number): number {
    return runningOf(kind).find((shop) => ActivityData.instance.getLastTime(shop) > 0) ?? 0;
  }
  getBol1(kind: number): boolean {
    return this.getBol(kind) > 0;
  }
  /** Whether an offer of this kind runs that depends on the game server's age. Its end is always in seconds. */
  getBol2(kind: number): boolean {
    const now = ServerClock.instance.mvcTime / SECOND;
    const { actList2 } = ActivityData.instance;
    return now > 0 && runningOf(kind).some((shop) => (actList2[shop]?.endTime ?? 0) > now);
  }
}

/** Numbers of the events of a kind that the server has not closed. */
const runningOf = (kind: number): number[] =>
  ShopHallDefinition.instance.getShopBuyType(kind).filter((shop) => !ActivityData.instance.getState1(shop));
