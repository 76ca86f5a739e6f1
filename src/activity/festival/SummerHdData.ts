import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The summer event. */
export class SummerHdData extends Data.with({
  hd_item1: 0,
  hd_item2: 0,
  hd_item3: 0,
  hd_item4: 0,
  hd_item5: 0,
  hd_zhuanpan: 0,
}) {
  static get instance(): SummerHdData {
    return single(SummerHdData);
  }

  /** Seconds left of the event. */
  time = 0;
}
