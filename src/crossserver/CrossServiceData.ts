import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

/** The contest of all servers. `buyupdate` goes up when challenges were bought. */
export class CrossServiceData extends Data.with({ buyupdate: 0 }) {
  static get instance(): CrossServiceData {
    return single(CrossServiceData);
  }

  /** Challenges that the player has left. */
  challengeNum = 0;
}
