import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

// Packs that are bought once, and then give the same every day. Several events have them: this is the one asked for last.

/** `taskUpdate` goes up whenever something of it has changed. */
export class JieRiRBHdData extends Data.with({ taskUpdate: 0 }) {
  static get instance(): JieRiRBHdData {
    return single(JieRiRBHdData);
  }

  /** How often each pack was claimed. Only those that were bought are listed. */
  rewardList: Record<number, number> = {};
  /** Claimed today. */
  rewardwclqs: number[] = [];
  /** End of the sale of packs. */
  endTime = 0;

  /** Each pack gives its gift again. */
  newDay(): void {
    this.rewardwclqs = [];
    this.taskUpdate++;
  }
}
