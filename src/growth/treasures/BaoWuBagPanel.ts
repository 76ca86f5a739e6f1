/*
 * Shows the unworn treasures in the shared bag window, draws the page again when the treasure data
 * reports an update, and opens the details of a tapped treasure.
 */
import { SCREEN } from '../../core/ui/style';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagPop, bagPop } from '../../widgets/bags/BagPop';
import { BaoWuRender } from './BaoWuCells';
import { BaoWuData } from './BaoWuData';
import { BaoWuXingXPanel } from './BaoWuXingXPanel';
import type { BaoWuVo } from './tables';

/** The treasures that no hero wears. */
export class BaoWuBagPanel extends skinned(BagPop, skin('BaoWuBagPanelSkin', SCREEN, bagPop(1005132 /* 宝物背包 */))) {
  static get instance(): BaoWuBagPanel {
    return single(BaoWuBagPanel);
  }

  protected override most = 0;
  protected pages = [
    {
      // A function, so that the list is read afresh each time and not fixed when the window is
      // made.
      items: () => BaoWuData.instance.bagBaowuList,
      cell: () => BaoWuRender,
      quiet: { title: 1009802 /* 背包里没有宝物 */ },
    },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(BaoWuData.instance, ['update'], this.showPage);
  }

  protected look(treasure: BaoWuVo): void {
    // Without the second argument, which the slots of a hero pass as true.
    BaoWuXingXPanel.instance.show(treasure);
  }
}
