import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The secret realm. */
export class MiJingData extends Data.with({ update: 0 }) {
  static get instance(): MiJingData {
    return single(MiJingData);
  }

  /** Highest stage reached. */
  maxstage = 0;
}
