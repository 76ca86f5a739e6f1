import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The activity hub. */
export class HuoDongData extends Data.with({ update: 0 }) {
  static get instance(): HuoDongData {
    return single(HuoDongData);
  }

  /** The player has been asked into the hub since the login. */
  huodong4bol = false;
  /** Activities that have shown themselves since the login. */
  huodongArr: number[] = [];
  /** Lines of the log of golden eggs, the newest first, as markup. */
  readonly zaLablelist: string[] = [];
}
