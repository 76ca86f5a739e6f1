import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { shown } from '../formats/display';
import { from, num, record, table, text } from '../loading/table';

/** An item of the bag. */
export class ItemVo
  extends record({
    itemId: from('id', num),
    ...shown,
    /** Kind of item. */
    lbtype: from('type', num),
    /** Guide shown when the item is used, once the function `lock` is open. */
    use_guide: text,
    /** Contents of a box. */
    reward: text,
    fold: num,
    lock: num,
    donate: num,
    /** Of forging materials: cost, stage, kind, the secret-realm stage that opens them, and what they turn into. */
    e_cost: text,
    e_stage: num,
    e_type: num,
    e_limit: num,
    e_exchange: text,
  })
  implements IItemDisplay
{
  num = 0;
}

export class ItemDefinition extends table('item', ItemVo, 'itemId') {
  static get instance(): ItemDefinition {
    return single(ItemDefinition);
  }

  /** Stored items of a kind. */
  getVo1(kind: number): ItemVo[] {
    return this.rows.filter((item) => item.lbtype === kind);
  }

  /** Stored items of a kind and stage, without those whose `e_type` is `otherThan`. */
  getVo2(kind: number, stage: number, otherThan: number): ItemVo[] {
    return this.getVo1(kind).filter((item) => item.e_stage === stage && item.e_type !== otherThan);
  }
}
