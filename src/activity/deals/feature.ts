/*
 * Registers one window whose tabs are small shops: 279.0 for the packs with gifts, then one tab
 * for each hall in `Halls.smallShops`, counted from 279.1. The same list builds the tabs and the
 * `claimed` handlers, so a hall added there gets both.
 */
import { Halls } from '../../config/halls';
import { UI_ID_HD_WUXZY } from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import type { UIPanel } from '../../core/ui/UIComponent';
import { ShopData } from '../../shop/ShopData';
import { eventIcon } from '../../widgets/events/eventIcon';
import { packClaimed, pairClaimed } from './HdWxzy';

const views = later(() => import('./views'));

const smallShop = (hall: number, panel: () => UIPanel): TabEntry => ({
  panel,
  hall,
  paid: true,
  // Passed as a function, so the shop's state is read at each call and not once at registration.
  note: () => ShopData.instance.getShopNote(hall),
});

/** Small shops that sell their goods anew each day. */
export const deals = feature({
  windows: { [UI_ID_HD_WUXZY]: { view: () => new views.EventWindow(UI_ID_HD_WUXZY, { keeps: true }) } },
  topIcons: { '0.19': eventIcon(UI_ID_HD_WUXZY) },
  tabs: {
    '279.0': smallShop(Halls.pairs, () => new views.HdWxzyPanel0()),
    ...Object.fromEntries(
      Halls.smallShops.map((hall, k) => [`279.${k + 1}`, smallShop(hall, () => new views.HdWxzyPanel1())]),
    ),
  },
  halls: {
    [Halls.pairs]: { claimed: pairClaimed },
    ...Object.fromEntries(Halls.smallShops.map((hall) => [hall, { claimed: packClaimed }])),
  },
});
