/*
 * Sells goods for arrows. Opening the page reads the harbour's rows from the shop table, and a tap
 * on a price button hands the row to `ShopUsePanel`, where the purchase itself happens. A change
 * of the player's arrows runs `showAll`, which renews the count and the prices, while an update of
 * the shop's data closes the purchase dialog.
 */
import { getRewards } from '../../config/formats/rewards';
import { Shops } from '../../config/shops';
import { cellWith } from '../../core/ui/ListRenderer';
import { amount, card, downTo, HEADER, PADDING, page, rowList, SCREEN, vista } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { rewardCell } from '../../widgets/goods/itemCells';
import { costLine } from '../../widgets/goods/price';

const BoatShopRenderSkin = skin(
  'BoatShopRenderSkin',
  { width: 584, height: 114 },
  card({}),
  rewardCell('cell', { x: 14, y: 12 }),
  label('nameLb', { look: 'onPaper', x: 122, y: 18, width: 290, fit: true }),
  label('note', { look: 'noteOnPaper', x: 122, y: 52, width: 290, height: 54 }),
  costLine('cost', { x: 452, y: 10, width: 116 }),
  button('btn', { x: 424, y: 52, width: 144, height: 50, kind: 'price', textId: 1002227 /* 购买 */ }),
);

/** Goods that cost arrows. */
class BoatShopRender extends cellWith(BoatShopRenderSkin)<ShopVo> {
  protected refresh(): void {
    // Only the first reward of the row is shown, so a row needs at least one.
    const [item] = getRewards(this.data.reward);
    this.cell.data = item;
    this.nameLb.text = item.name;
    // Written even if the item has no `intro`, so that a cell that gets another row doesn't keep
    // the old note.
    this.note.text = (item as { intro?: string }).intro ?? '';
    this.showCost();
  }

  /** The price is red if the player can't pay it. */
  showCost(): void {
    this.cost.show(this.data.price);
  }
}

/** Top of the list of goods. The merchant stands behind it. */
const SHEET = HEADER + 202;

const BoatShopPanelSkin = skin(
  'BoatShopPanelSkin',
  { ...SCREEN, touchThrough: true },
  vista(downTo(SHEET, HEADER - 14), image({ source: '209_json.harbour' })),
  amount('count', { icon: 'arrow_png', x: 28, y: HEADER + 16, width: 150 }),
  page(
    { top: SHEET, bottom: 122 },
    rowList('bar', 'list', { top: PADDING, bottom: 14, itemRenderer: () => BoatShopRender }),
  ),
);

/** The shop where players spend what their boats have earned. */
export class BoatShopPanel extends skinned(UIPanel, BoatShopPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(RoleData.instance, ['arrow'], this.showAll);
    // News from the shop's data ends the purchase: the dialog closes then, not at the tap on its
    // button.
    this.watch(ShopData.instance, ['changeUpdate'], () => ShopUsePanel.instance.hide());
    this.list.on(TAP, ({ target }: Touch) => {
      const goods = closest(target, BoatShopRender);
      if (goods && target === goods.btn) ShopUsePanel.instance.show(goods.data);
    });
  }

  override show(): void {
    this.list.dataProvider = ShopDefinition.instance.getShopBuyType(Shops.harbour);
    super.show();
  }

  private showAll(): void {
    this.count.text = RoleData.instance.arrow;
    // Of a cell's contents only the price depends on the arrows, so the cells stay and the list
    // isn't filled again.
    for (const goods of this.list.cellsOf(BoatShopRender)) goods.showCost();
  }
}
