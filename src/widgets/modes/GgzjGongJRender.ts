import { AutoUtil } from '../../core/util/AutoUtil';
import { amountOf, type ItemRecord, PromptRender } from '../goods/itemCells';

// Cells with a picture and a name, for popups about fights and rewards.

/** A foe, or a thing without an amount. */
export class GgzjGongJRender extends PromptRender {
  protected override glow = undefined;

  protected override countOf(_item: ItemRecord): string {
    return '';
  }
}

/** A reward with its amount. */
export class GgzjGongJRender1 extends GgzjGongJRender {
  protected override countOf(item: ItemRecord): string {
    return `x${AutoUtil.getNumberStr(amountOf(item))}`;
  }
}

/** A reward that shows its amount only if it is more than one. */
export class GgzjGongJRender2 extends GgzjGongJRender1 {
  protected override countOf(item: ItemRecord): string {
    const count = super.countOf(item);
    return count === 'x0' || count === 'x1' ? '' : count;
  }
}
