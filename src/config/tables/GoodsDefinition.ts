import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { shown } from '../formats/display';
import { num, record, table, text } from '../loading/table';

/** A kind of reward: a plain resource such as gold, or the name of the table that the reward's id belongs to. */
export class GoodsVo
  extends record({
    ...shown,
    /**
     * The word for this kind in reward strings. The player's record has the amount of a plain resource in a field of
     * this name.
     */
    coding: text,
    /** 1: plain resource. */
    goods_type: num,
    show_type: num,
  })
  implements IItemDisplay
{
  num = 0;
}

export class GoodsDefinition extends table('goods', GoodsVo, 'coding') {
  static get instance(): GoodsDefinition {
    return single(GoodsDefinition);
  }

  /** The stored row, if it has this `show_type`. */
  getVo1(coding: string, showType: number): GoodsVo | undefined {
    const row = this.find(coding);
    return row?.show_type === showType ? row : undefined;
  }
}
