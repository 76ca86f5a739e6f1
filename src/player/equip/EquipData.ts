import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Equipment that the player holds, worn or not. */
export class EquipData extends Data.with({ update: 0, noteChange: 0 }) {
  static get instance(): EquipData {
    return single(EquipData);
  }
}
