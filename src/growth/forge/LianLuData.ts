import { single } from '../../engine/single';

/** The forge. */
export class LianLuData {
  static get instance(): LianLuData {
    return single(LianLuData);
  }

  /** What it opens with: 1 is the first of its works. */
  anNiu = 1;
}
