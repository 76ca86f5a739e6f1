import type { DebrisVo } from '../../config/tables/DebrisDefinition';
import { type HeldItem, isComplete } from '../../player/bag/BagData';
import { USABLE } from '../../player/bag/rules';
import { GoodRender1 } from '../goods/itemCells';

/** An item in a bag. A red dot marks items that can be used. */
export class ItemRender1 extends GoodRender1 {
  protected override refresh(): void {
    const item: HeldItem = this.data;
    this.nameLb.text = item.name;
    this.pic2.visible = item.lbtype === USABLE;
    this.showItem(item);
  }
}

/** Fragments in a bag: how many the player has, and how many it takes. A red dot shows that they are enough. */
export class ChipRender1 extends GoodRender1 {
  protected override glow = undefined;

  protected override refresh(): void {
    const chip: DebrisVo = this.data;
    this.nameLb.text = chip.name;
    this.pic2.visible = isComplete(chip);
    this.showItem(chip);
  }
}
