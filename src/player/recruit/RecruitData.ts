import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Free draws and tickets of recruitment. */
export class RecruitData extends Data.with({ update: 0 }) {
  static get instance(): RecruitData {
    return single(RecruitData);
  }
}
