/*
 * Sells the goods of one shop on the destiny board. `show` stores the shop's id and asks the
 * server for its goods; `ShopData` then announces them and `refresh` fills the list. A tap on a
 * card's button leads through a confirmation to the purchase.
 */
import { UI_ID_SHOP } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { grid, SCREEN, scrollList } from '../../../core/ui/style';
import { closest, TAP, type Touch } from '../../../engine/component';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { ShopData } from '../../../shop/ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../../../shop/ShopEvents';
import { ShopHallDefinition } from '../../../shop/tables';
import { Alert } from '../../../widgets/dialogs/Alert';
import { OpenCard } from '../../../widgets/goods/BuyCard';

const DestinyShopSkin = skin(
  'DestinyShopSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 526, title: 'title', close: 'btn0' },
    scrollList('bar0', 'goods', {
      x: 16,
      y: 50,
      width: 592,
      height: 448,
      layout: grid(4),
      itemRenderer: () => OpenCard,
    }),
  ),
);

/** A shop on the destiny board. It stays open until the day ends. */
export class DestinyShop extends skinned(Dialog, DestinyShopSkin) {
  static get instance(): DestinyShop {
    return single(DestinyShop);
  }

  private shopId = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ShopData.instance, ['update'], this.refresh);
    // After this change only the counts on the existing cards are updated, and the list keeps its
    // entries.
    this.watch(ShopData.instance, ['changeUpdate'], () => {
      for (const card of this.goods.cellsOf(OpenCard)) card.updateCount();
    });
    this.goods.on(TAP, ({ target }: Touch) => {
      const card = closest(target, OpenCard);
      // Taps on the rest of the card do nothing here.
      if (card && target === card.btn) this.buy(card);
    });
  }

  /**
   * The one window serves all these shops, and `refresh` picks the goods by `shopId`. The id is
   * therefore set before the window opens and the request goes out.
   */
  override show(shopId: number): void {
    this.shopId = shopId;
    this.title.text = ShopHallDefinition.instance.getVo(shopId).name;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: shopId }));
  }

  private refresh(): void {
    // Until the goods of this shop are there, the list is empty.
    this.goods.dataProvider = ShopData.instance.shopLists[this.shopId] ?? [];
  }

  private buy({ data, price }: OpenCard): void {
    const { shop_id: shopId, id: goodsId } = data;
    const agreed = () =>
      MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1 }));
    // The price is passed as a function, with 0 for a card without one. The request for one piece
    // is sent only when `agreed` is called.
    Alert.instance.showGoldTip(() => price?.num ?? 0, agreed);
  }
}
