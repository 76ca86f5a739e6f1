/*
 * Shows a bag with two pages and keeps the chosen tab in ShenBingData, so that it opens there
 * again. Changes of `update` in BagData or BagUseData draw the page anew through showPage, which
 * also stores the tab. A tap on a cell opens a dialog that depends on the tab, and useAll sends
 * all pieces that can be used in one event.
 */
import { UI_ID_BACKPACK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { SCREEN } from '../../core/ui/style';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagData, BagUseData, type HeldDebris, type HeldItem } from '../../player/bag/BagData';
import { BagUseAllEvent } from '../../player/bag/BagEvents';
import { BagPop, bagPop } from '../../widgets/bags/BagPop';
import { ChipRender1, ItemRender1 } from '../../widgets/bags/bagCells';
import { ChipPanel } from '../../widgets/bags/PromptPanel';
import { ShenBingData } from './ShenBingData';
import { ShenBingXQPanel } from './ShenBingXQPanel';

const ShenBingBagPanelSkin = skin('ShenBingBagPanelSkin', SCREEN, bagPop(1003124 /* 神兵背包 */));

/**
 * Index of the fragments in `pages`. If the pages change places, this must change too, since
 * `look` chooses the dialog by it.
 */
const FRAGMENTS_TAB = 1;
const quiet = { title: 1009800 /* 还没有神兵的印记 */ };

/** Seals of divine weapons, and fragments of seals. */
export class ShenBingBagPanel extends skinned(BagPop, ShenBingBagPanelSkin) {
  static get instance(): ShenBingBagPanel {
    return single(ShenBingBagPanel);
  }

  protected override lift = 20;
  protected override caption = 1003126 /* 容量： */;
  protected pages = [
    { txt: 1003100 /* 神兵 */, items: () => BagData.instance.getitem(1), cell: () => ItemRender1, quiet },
    {
      txt: 1003125 /* 碎片 */,
      items: () => BagData.instance.getdebris(3),
      cell: () => ChipRender1,
      all: 1003127 /* 一键合成 */,
      quiet,
      note: () => ShenBingData.instance.setNote2(),
    },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(BagData.instance, ['update'], this.showPage);
    this.watch(BagUseData.instance, ['update'], this.showPage);
  }

  override show(): void {
    // Must come before the page is drawn: showPage writes the current tab back to `shqanNiu` and
    // would overwrite the remembered one.
    this.tabList.curIdx = ShenBingData.instance.shqanNiu;
    super.show();
  }

  protected override showPage(): void {
    ShenBingData.instance.shqanNiu = this.tabList.curIdx;
    super.showPage();
  }

  protected look(thing: HeldItem | HeldDebris): void {
    // The cast holds because the items of this tab come from getdebris.
    if (this.tabList.curIdx === FRAGMENTS_TAB) ChipPanel.instance.show(thing as HeldDebris);
    else ShenBingXQPanel.instance.show(ShenBingData.instance.getItem(thing.itemId));
  }

  protected override useAll(): void {
    const useMap = ShenBingData.instance.getArr1();
    // The bagType of the first fragment stands for the whole event. The default keeps an empty
    // list from throwing here.
    const [{ bagType } = { bagType: 0 }] = BagData.instance.getdebris(3);
    if (Object.keys(useMap).length)
      MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseAllEvent({ useMap, bagType }));
    else ErrorCode.addCode(Codes.noPieces);
  }
}
