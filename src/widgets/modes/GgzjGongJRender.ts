import { AutoUtil } from '../../core/util/AutoUtil';
import { amountOf, type ItemRecord, PromptRender } from '../goods/itemCells';

// What a popup shows of a fight or a reward: pictures with their names.

/** A foe, or a thing whose amount doesn't matter. */
export class GgzjGongJRender extends PromptRender {
  protected override countOf(_item: ItemRecord): string {
    return '';
  }
}

/** Something to win, with its amount. */
export class GgzjGongJRender1 extends PromptRender {
  protected override countOf(item: ItemRecord): string {
    return `x${AutoUtil.getNumberStr(amountOf(item))}`;
  }
}

/** The same; its amount only where it is more than one. */
export class GgzjGongJRender2 extends GgzjGongJRender1 {
  protected override countOf(item: ItemRecord): string {
    const count = super.countOf(item);
    return count === 'x0' || count === 'x1' ? '' : count;
  }
}
