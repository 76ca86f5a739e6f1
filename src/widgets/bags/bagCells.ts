import type { DebrisVo } from '../../config/tables/DebrisDefinition';
import { type HeldItem, isComplete } from '../../player/bag/BagData';
import { USABLE } from '../../player/bag/rules';
import { GoodRender1 } from '../goods/itemCells';

/** An item in a bag; a dot tells of one that can be used. */
export class ItemRender1 extends GoodRender1 {
  protected override refresh(): void {
    const item: HeldItem = this.data;
    this.nameLb.text = item.name;
    this.pic2.visible = item.lbtype === USABLE;
    this.showItem(item);
  }
}

/** Fragments in a bag: how many of how many there are, and whether that is enough. */
export class ChipRender1 extends GoodRender1 {
  protected override refresh(): void {
    const chip: DebrisVo = this.data;
    this.nameLb.text = chip.name;
    this.pic2.visible = isComplete(chip);
    this.showItem(chip);
  }
}
