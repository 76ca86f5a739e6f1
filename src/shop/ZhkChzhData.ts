import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

/** Discount recharge. While `jiemBol` is set, the headers of windows show dragon coins instead of star coins. */
export class ZhkChzhData extends Data.with({ update: 0, jiemBol: false }) {
  static get instance(): ZhkChzhData {
    return single(ZhkChzhData);
  }
}
