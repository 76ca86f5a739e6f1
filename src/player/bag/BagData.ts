import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Items and fragments that the player holds. */
export class BagData extends Data.with({ update: 0, Chaangeupdate: 0 }) {
  static get instance(): BagData {
    return single(BagData);
  }
}
