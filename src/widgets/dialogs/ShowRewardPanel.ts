import { ItemVo } from '../../config/tables/ItemDefinition';
import { SCREEN } from '../../core/ui/style';
import { closest, type Touch } from '../../engine/component';
import { button } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { CHOICE_BOX, contentsOf } from '../goods/boxes';
import { ItemCell, type ItemRecord } from '../goods/itemCells';
import { showDetail } from '../heroes/heroCells';
import { ItemSheet, itemSheet } from './ItemSheet';

const ShowRewardPanelSkin = skin(
  'ShowRewardPanelSkin',
  SCREEN,
  itemSheet(button('btn1', { centerX: 0, bottom: 34, width: 240, textId: 1000002 /* 确定 */ })),
);

/** Types of items that are boxes. The popup shows their contents. */
const BOXES = [1, 5];

/** Shows an item: what it is, how many the player has, and what is in a box. */
export class ShowRewardPanel extends skinned(ItemSheet, ShowRewardPanelSkin) {
  static get instance(): ShowRewardPanel {
    return single(ShowRewardPanel);
  }

  protected override closeParts = ['btn1'];

  /** Shows an item. Some things, such as heroes and equipment, have popups of their own, which open instead. */
  override show(item: ItemRecord | undefined): void {
    if (!item) return;
    if (showDetail(item)) {
      this.hide();
      return;
    }
    super.show();
    const isBox = item instanceof ItemVo && BOXES.includes(item.lbtype);
    this.showItem(item, isBox ? contentsOf(item, CHOICE_BOX) : undefined);
  }
}

/** Shows the item whose cell was tapped: `this.on(TAP, showTappedItem)`. */
export function showTappedItem({ target }: Touch): void {
  const cell = closest(target, ItemCell);
  if (cell) ShowRewardPanel.instance.show(cell.item);
}
