import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The game's notices. */
export class GongGaoData extends Data.with({ update: 0 }) {
  static get instance(): GongGaoData {
    return single(GongGaoData);
  }

  /** The main screen offers them. */
  bol = false;
  /** They are only to be read: opened before the login, they give no rewards. */
  rewardbol = false;
}
