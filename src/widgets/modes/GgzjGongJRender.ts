import { type Amounts, PromptRender } from '../goods/itemCells';

// Cells with a picture and a name, for popups about fights and rewards.

/** A foe, or a thing without an amount. */
export class GgzjGongJRender extends PromptRender {
  protected override glow = undefined;
  protected override amounts: Amounts = 'none';
}

/** A reward with its amount. */
export class GgzjGongJRender1 extends GgzjGongJRender {
  protected override amounts: Amounts = 'all';
}

/** A reward that shows its amount only if it is more than one. */
export class GgzjGongJRender2 extends GgzjGongJRender1 {
  protected override amounts: Amounts = 'several';
}
