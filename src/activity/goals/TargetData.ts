import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Daily goals, achievements and the campaign's rewards. */
export class TargetData extends Data.with({ update: 0 }) {
  static get instance(): TargetData {
    return single(TargetData);
  }

  /** Stage of the last chapter's reward that was claimed. */
  hasRewardId = 0;
}
