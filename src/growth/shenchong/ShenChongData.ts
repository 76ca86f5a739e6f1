import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The player's pets. `bagchange` goes up when what the bag of pets shows may have changed. */
export class ShenChongData extends Data.with({ bagchange: 0 }) {
  static get instance(): ShenChongData {
    return single(ShenChongData);
  }
}
