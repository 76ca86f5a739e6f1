import type { DebrisVo } from '../../config/tables/DebrisDefinition';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Items and fragments that the player holds. */
export class BagData extends Data.with({ update: 0, Chaangeupdate: 0 }) {
  static get instance(): BagData {
    return single(BagData);
  }

  itemList: ItemVo[] = [];
  debrisList: DebrisVo[] = [];

  getCount(itemId: number): number {
    return countIn(this.itemList, itemId);
  }
  getDebrisCount(itemId: number): number {
    return countIn(this.debrisList, itemId);
  }
}

const countIn = (list: (ItemVo | DebrisVo)[], itemId: number): number =>
  list.find((held) => held.itemId === itemId)?.num ?? 0;
