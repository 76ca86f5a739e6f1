import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { single } from '../../engine/single';
import type { HdAddVo } from './tables';

/** A time in which a feature gives more, and its end. */
export type BonusPeriod = HdAddVo & { endTime: number };

export class HdAddData extends Data {
  static get instance(): HdAddData {
    return single(HdAddData);
  }

  /** All periods that the server has sent, also those that are over. */
  addList: BonusPeriod[] = [];

  getState(kind: number): boolean {
    return this.getState1(kind) !== undefined;
  }
  /** The period of this kind that runs now. */
  getState1(kind: number): BonusPeriod | undefined {
    return this.addList.find(({ type, endTime }) => type === kind && timeLeft(endTime) > 0);
  }
}
