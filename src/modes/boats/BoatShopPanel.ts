import { getRewards } from '../../config/formats/rewards';
import { cellWith } from '../../core/ui/ListRenderer';
import { amount, card, page, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { rewardCell } from '../../widgets/goods/itemCells';
import { costLine } from '../../widgets/goods/price';

const SHOP = 5;

const BoatShopRenderSkin = skin(
  'BoatShopRenderSkin',
  { width: 584, height: 114 },
  card({}),
  rewardCell('cell', { x: 14, y: 12 }),
  label('nameLb', { look: 'onPaper', x: 122, y: 16, width: 260, fit: true }),
  label('note', { look: 'noteOnPaper', size: 18, x: 122, y: 50, width: 270, height: 54 }),
  costLine('cost', { x: 420, y: 8, width: 150 }),
  button('btn', { kind: 'second', x: 414, y: 48, width: 156, height: 58, textId: 1002227 /* 购买 */ }),
);

/** Something that is sold for arrows. */
class BoatShopRender extends cellWith(BoatShopRenderSkin)<ShopVo> {
  protected refresh(): void {
    const [item] = getRewards(this.data.reward);
    this.cell.data = item;
    this.nameLb.text = item.name;
    this.note.text = (item as { intro?: string }).intro ?? '';
    this.cost.show(this.data.price);
  }
}

const BoatShopPanelSkin = skin(
  'BoatShopPanelSkin',
  { ...SCREEN, touchThrough: true },
  page(
    { bottom: 122 },
    amount('count', { icon: 'arrow_png', x: 236, y: 14, width: 150 }),
    rowList('bar', 'list', { top: 58, bottom: 14, itemRenderer: () => BoatShopRender }),
  ),
);

/** What boats have earned is spent here. */
export class BoatShopPanel extends skinned(UIPanel, BoatShopPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleData.instance, ['arrow'], () => this.showAll());
    this.watch(ShopData.instance, ['changeUpdate'], () => ShopUsePanel.instance.hide());
    this.list.on(TAP, ({ target }: Touch) => {
      const goods = closest(target, BoatShopRender);
      if (goods && target === goods.btn) ShopUsePanel.instance.show(goods.data);
    });
  }

  override show(): void {
    super.show();
    this.list.dataProvider = ShopDefinition.instance.getShopBuyType(SHOP);
    this.showAll();
  }

  private showAll(): void {
    this.count.text = RoleData.instance.arrow;
    for (const goods of this.list.cellsOf(BoatShopRender)) goods.cost.show(goods.data.price);
  }
}
