/*
 * Shows the goods of a single shop, Shops.contest, below a bar with the player's ms_medal. When
 * shown without goods, the panel sends a request, and the update of ShopData then fills the list.
 * A change of the medals or of changeUpdate only refreshes the numbers in the rows that exist,
 * without giving the list new data.
 */
import { Shops } from '../../config/shops';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, lacquer, MARGIN, page, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { column, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ShopRow } from '../../widgets/goods/ShopRow';

/**
 * Used for the bar and for the top of the page below it, so both move together. The bar starts 6
 * lower than the page's offset assumes, and MARGIN has to cover that.
 */
const BAR_HEIGHT = 60;

const CrossShopPanelSkin = skin(
  'CrossShopPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '240bg1_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  lacquer(
    { top: HEADER + 6, height: BAR_HEIGHT },
    image({ source: 'ms_medal_png', x: 14, y: 8, width: 44, height: 44 }),
    label('count', { look: 'body', x: 68, y: 14, width: 380, fit: true }),
  ),
  page(
    'panel',
    { top: HEADER + BAR_HEIGHT + MARGIN },
    rowList('bar', 'list', { top: 16, bottom: 16, itemRenderer: () => ShopRow, layout: column({ vgap: 4 }) }),
  ),
);

/** The shop for the contest's medals. */
export class CrossShopPanel extends skinned(UIPanel, CrossShopPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const shop = ShopData.instance;
    this.display(shop, ['update'], this.showGoods);
    this.watch(shop, ['changeUpdate'], this.updateCount);
    this.display(RoleData.instance, ['ms_medal'], this.updateCount);
    this.list.on(TAP, (tap: Touch) => {
      // Only the row's own button opens the purchase; a tap elsewhere in the row, or outside all
      // rows, is handed on to show the item.
      const row = closest(tap.target, ShopRow);
      if (row && tap.target === row.btn) ShopUsePanel.instance.show(row.data);
      else showTappedItem(tap);
    });
  }

  override show(): void {
    super.show();
    // Goods that have come once are reused on later visits. An absent or empty list is asked for
    // again each time the panel is shown.
    if (!ShopData.instance.shopLists[Shops.contest]?.length) {
      MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.contest }));
    }
  }

  private showGoods(): void {
    // Until the goods arrive the list is given an empty array, not undefined.
    this.list.dataProvider = ShopData.instance.shopLists[Shops.contest] ?? [];
  }
  private updateCount(): void {
    for (const row of this.list.cellsOf(ShopRow)) row.updateCount();
    this.count.text = `${getLanguage(1005236 /* 藏宝徽章 */)}     ${AutoUtil.getNumberStr(RoleData.instance.ms_medal)}`;
  }
}
