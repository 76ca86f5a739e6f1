/*
 * Finds the activity behind the scratch cards in the shared activity list by a fixed id, and keeps
 * no state of its own.
 */
import { ActivityData, type ActivityVo } from '../activity/hub/ActivityData';
import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

/** The scratch cards. */
export class GuaGualeData extends Data {
  static readonly shopId = 1049;

  static get instance(): GuaGualeData {
    return single(GuaGualeData);
  }

  getActivityVo(): ActivityVo | undefined {
    return ActivityData.instance.actList[GuaGualeData.shopId];
  }
}
