import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The garden, and the gardens of others. */
export class YaoyuanData extends Data.with({ update: 0 }) {
  static get instance(): YaoyuanData {
    return single(YaoyuanData);
  }

  /** Whose garden is shown. */
  pid: string | number = -1;
}
