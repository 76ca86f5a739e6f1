import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

/** The player's VIP level and what it brings. */
export class VipData extends Data.with({ update: 0 }) {
  static get instance(): VipData {
    return single(VipData);
  }

  /** Experience towards the next level. */
  vipExp = 0;
}
