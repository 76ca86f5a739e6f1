import type { HdAddVo } from '../../config/tables/activities';
import { Data } from '../../core/mvc/data';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';

/** A time in which a feature gives more, with its end in seconds. */
export type BonusPeriod = HdAddVo & { endTime: number };

export class HdAddData extends Data {
  static get instance(): HdAddData {
    return single(HdAddData);
  }

  /** Those that the server has told of, also when they are over. */
  addList: BonusPeriod[] = [];

  /** The one of that kind that runs now. */
  getState1(kind: number): BonusPeriod | undefined {
    const now = ServerClock.instance.mvcTime / 1000;
    return this.addList.find(({ type, endTime }) => type === kind && endTime > now);
  }
}
