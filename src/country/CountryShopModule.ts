/*
 * Sells the goods of the country's shop and shows the player's balance above them. showPanel draws
 * the balance at once and requests the goods by shop id; 'update' from ShopData then refills the
 * list. 'changeUpdate' and 'devote' run updateCount alone, which renews the numbers in place and
 * leaves the list's data as it is.
 */
import { Shops } from '../config/shops';
import { UI_ID_SHOP } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { amount, BOTTOM_BAR, HEADER, paper, rowList, SCREEN } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../engine/component';
import { column, image } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { ShopData } from '../shop/ShopData';
import { ShopInfoEvent } from '../shop/ShopEvents';
import { ShopUsePanel } from '../widgets/dialogs/ShopUsePanel';
import { showTappedItem } from '../widgets/dialogs/ShowRewardPanel';
import { ShopRow } from '../widgets/goods/ShopRow';
import { Module } from '../widgets/Module';
import { CountryData } from './CountryData';

/** Goods of the country's shop. Those that need a higher level of the country come last. */
export class CountryShopRender extends ShopRow {}

const CountryShopModuleSkin = skin(
  'CountryShopModuleSkin',
  SCREEN,
  image({ source: '249_json.market', x: 0, y: HEADER, touchEnabled: false }),
  amount('count', { icon: 'devote_png', x: 26, y: HEADER + 14, width: 210, height: 40 }),
  paper(
    { top: HEADER + 246, bottom: BOTTOM_BAR + 12 },
    rowList('bar', 'list', { top: 16, bottom: 16, itemRenderer: () => CountryShopRender, layout: column({ vgap: 4 }) }),
  ),
);

/** The country's shop, for the money that players earn by helping the country. */
export class CountryShopModule extends skinned(Module, CountryShopModuleSkin) {
  override title = 'wz_json.53' /* 国库 */;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const shop = ShopData.instance;
    this.watch(shop, ['update'], this.refresh);
    this.watch(shop, ['changeUpdate'], this.updateCount);
    this.watch(CountryData.instance, ['devote'], this.updateCount);
    this.list.on(TAP, (tap: Touch) => {
      const row = closest(tap.target, CountryShopRender);
      // Only a tap whose target is the button itself opens ShopUsePanel for the row; any other
      // tap, also one between rows, goes to showTappedItem.
      if (row && tap.target === row.btn) ShopUsePanel.instance.show(row.data);
      else showTappedItem(tap);
    });
  }

  override showPanel(): void {
    // Draws the balance from the data at hand, since the reply to the request below may take a
    // while.
    this.updateCount();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.country }));
  }

  private refresh(): void {
    // Without an entry for this shop, the list gets an empty array rather than undefined.
    this.list.dataProvider = ShopData.instance.shopLists[Shops.country] ?? [];
    this.updateCount();
  }
  private updateCount(): void {
    // Updates the existing row objects directly, with no new dataProvider, and then rewrites the
    // balance.
    for (const row of this.list.cellsOf(CountryShopRender)) row.updateCount();
    this.count.text = `${getLanguage(1006477 /* 贡献 */)}     ${AutoUtil.getNumberStr(CountryData.instance.devote)}`;
  }
}
