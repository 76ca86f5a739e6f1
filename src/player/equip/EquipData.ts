import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Equipment that the player holds, worn or not. */
export class EquipData extends Data.with({ update: 0, noteChange: 0 }) {
  static get instance(): EquipData {
    return single(EquipData);
  }

  /** By hero, whether its equipment can be improved. */
  canupList: Record<number, { canNote: boolean } | undefined> = {};
}
