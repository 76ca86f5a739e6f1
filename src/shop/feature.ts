import { Attempts } from '../config/attempts';
import { Functions } from '../config/functions';
import { Halls } from '../config/halls';
import { Shops } from '../config/shops';
import { UI_ID_SHOP } from '../core/constants';
import { feature } from '../core/feature';
import type { Question } from '../core/hooks';
import { later } from '../core/later';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Buttons } from '../core/ui/places';
import { RoleData } from '../player/RoleData';
import { ShopController } from './ShopCommands';
import { ShopData } from './ShopData';
import { ShopInfoEvent } from './ShopEvents';
import { VipData } from './vip/VipData';

const views = later(() => import('./ShopModule'));

const ask = (id: number): void => MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id }));

const sale = (hall: number, ...gates: number[]): Question => ({ hall, gates, ask: () => ask(hall), inTurn: true });

/** Asks for all known shops again. Other purchases may have been counted since, or a new period may have begun. */
function askAgain(): void {
  for (const shop of Object.keys(ShopData.instance.shopLists)) ask(Number(shop));
}

/** Sorts goods by their group, the highest first. */
const byGroup = (a: { group: number }, b: { group: number }): number => b.group - a.group;

/** The shop, and everything that all sales share. */
export const shop = feature({
  windows: { [UI_ID_SHOP]: { view: () => new views.ShopModule(), gate: Functions.shop } },
  controllers: [ShopController],
  // The red dot tells that the pedlar shows other goods for free.
  buttons: {
    [Buttons.shop]: {
      way: `1,${UI_ID_SHOP},0`,
      note: () => ShopData.instance.resetNum1 < VipData.instance.getTimesBuy(Attempts.pedlar),
    },
  },
  shopLists: {
    1: (goods, group) => goods.filter((row) => row.group === 1 || row.group === group).sort(byGroup),
    // The opening sale has other goods each day.
    [Halls.openingSale]: (goods, day) => goods.filter(({ group }) => group === (day || RoleData.instance.serverDay)),
  },
  firstLook: [
    // Events with a red dot if the player can pay for something.
    sale(Halls.discounts),
    sale(Halls.openingSale, Functions.welfare),
    sale(Halls.highlights, Functions.welfare, Functions.highlights),
    sale(Halls.giftPoints, Functions.pointsExchange),
    { gates: [Functions.shop], ask: () => ask(Shops.pedlar), inTurn: true },
  ],
  newDay: askAgain,
  linkRestored: askAgain,
  held: { ploy_res: () => ShopData.instance.value || ShopData.instance.ploy_res1 },
  resources: {
    ploy_res({ itemId, number }) {
      const shop = ShopData.instance;
      shop.value = number;
      if (itemId === Halls.giftPoints) shop.ploy_res1 = number;
    },
  },
});
