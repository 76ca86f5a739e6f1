import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The running activities, and what the player has paid. */
export class ActivityData extends Data.with({ update: 0 }) {
  static get instance(): ActivityData {
    return single(ActivityData);
  }

  /** All that was ever recharged. */
  allMonery = 0;
}
