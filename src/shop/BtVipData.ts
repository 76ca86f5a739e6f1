import { ActivityData } from '../activity/hub/ActivityData';
import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

const TIERS = 1024;

/** The privileges that are bought tier by tier. */
export class BtVipData extends Data.with({ update: 0 }) {
  static get instance(): BtVipData {
    return single(BtVipData);
  }

  /** The player's tier, from 1; 0 before the first is bought. */
  get tqLevel(): number {
    const group = ActivityData.instance.actList[TIERS]?.group;
    return group ? group - 1 : 0;
  }
}
