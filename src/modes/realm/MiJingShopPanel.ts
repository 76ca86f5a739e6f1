/*
 * Lists the goods of the shop Shops.realm and leads a tap on a card to its details or its
 * purchase. Opening sends a request through the dispatcher, and the goods are then read from
 * ShopData, which is keyed by shop. A change of update replaces the whole list, while changeUpdate
 * only refreshes counts on cards.
 */
import { Shops } from '../../config/shops';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { grid, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { OpenCard } from '../../widgets/goods/BuyCard';

const MiJingShopPanelSkin = skin(
  'MiJingShopPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 530, textId: 1007711 /* 秘境商店 */ },
    scrollList('bar', 'list', {
      x: PADDING,
      top: 56,
      width: 616 - 2 * PADDING,
      bottom: PADDING,
      itemRenderer: () => OpenCard,
      layout: grid(4),
    }),
  ),
);

/** A shop in the realm. */
export class MiJingShopPanel extends skinned(Dialog, MiJingShopPanelSkin) {
  static get instance(): MiJingShopPanel {
    return single(MiJingShopPanel);
  }

  protected override lift = 20;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    const shop = ShopData.instance;
    this.display(shop, ['update'], this.fill);
    this.watch(shop, ['changeUpdate'], () => {
      // Only cards whose id equals shopId are updated, so the list keeps its data and the other
      // cards aren't touched.
      for (const card of this.list.cellsOf(OpenCard)) if (card.data.id === shop.shopId) card.updateCount();
    });
    this.list.on(TAP, this.tapped, this);
  }

  override show(): void {
    super.show();
    // Nothing is cleared here, so goods already listed stay in view until ShopData reports an
    // update.
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.realm }));
  }

  private fill(): void {
    // Until ShopData has an entry for this shop, the list is simply empty.
    this.list.dataProvider = ShopData.instance.shopLists[Shops.realm] ?? [];
  }

  /** A tap on the picture shows what the goods are. A tap on the price buys them. */
  private tapped({ target }: Touch): void {
    const card = closest(target, OpenCard);
    if (!card) return;
    // The target is compared by identity, so a tap on another part of the card does nothing.
    if (target === card.cell) ShowRewardPanel.instance.show(card.item);
    else if (target === card.btn) ShopUsePanel.instance.show(card.data);
  }
}
