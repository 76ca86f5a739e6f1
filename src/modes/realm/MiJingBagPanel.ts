/*
 * Shows the realm's items on a single page and decides what a tap on one of them does. Food and
 * medicine open a prompt that can use them, and other items open a panel about the item. Using one
 * sends a request through the backpack's channel, and the page is drawn again when either BagData
 * or BagUseData raises `update`.
 */
import { UI_ID_BACKPACK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SCREEN } from '../../core/ui/style';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagData, BagUseData, type HeldItem } from '../../player/bag/BagData';
import { BagUseInfoEvent } from '../../player/bag/BagEvents';
import { BagPop, bagPop } from '../../widgets/bags/BagPop';
import { ItemRender1 } from '../../widgets/bags/bagCells';
import { PromptPanel } from '../../widgets/bags/PromptPanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';

/** Ids of food and medicine. */
const usable = [21006, 21007];
const REALM_ITEMS = 3;

const MiJingBagPanelSkin = skin('MiJingBagPanelSkin', SCREEN, bagPop(1007737 /* 行囊 */));

/** The items that the player carries in the realm. */
export class MiJingBagPanel extends skinned(BagPop, MiJingBagPanelSkin) {
  static get instance(): MiJingBagPanel {
    return single(MiJingBagPanel);
  }

  protected override lift = 20;
  protected override caption = 1003126 /* 容量： */;
  protected override pages = [
    {
      txt: 1007736 /* 道具 */,
      // This is a function, so the items can be read anew whenever the page is drawn.
      items: () => BagData.instance.getitem(REALM_ITEMS),
      cell: () => ItemRender1,
      quiet: { title: 1009813 /* 行囊是空的 */ },
    },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(BagData.instance, ['update'], this.showPage);
    this.watch(BagUseData.instance, ['update'], this.showPage);
  }

  protected look(item: HeldItem): void {
    // `use` is handed over as a callback, so the tap itself doesn't consume anything.
    if (usable.includes(item.itemId)) PromptPanel.instance.show(item, use);
    else ShowRewardPanel.instance.show(item);
  }
}

/** Uses one item, which works for all heroes. */
function use({ id, itemId, bagType }: HeldItem): void {
  // The request below carries the id of the held item but not its `itemId`, so the latter is noted
  // here before the request goes out.
  BagUseData.instance.heChenId = itemId;
  MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseInfoEvent({ pid: id, num: 1, bagType }));
}
