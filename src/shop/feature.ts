import { Functions } from '../config/functions';
import { Halls } from '../config/halls';
import { Shops } from '../config/shops';
import { UI_ID_SHOP } from '../core/constants';
import { feature } from '../core/feature';
import type { Question } from '../core/hooks';
import { later } from '../core/later';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Buttons } from '../core/ui/places';
import { STAGES } from '../mainscene/campaign/rules';
import { RoleData } from '../player/RoleData';
import { ShopController } from './ShopCommands';
import { ShopData } from './ShopData';
import { ShopInfoEvent } from './ShopEvents';

const views = later(() => import('./ShopModule'));

const ask = (id: number): void => MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id }));

const sale = (hall: number, ...gates: number[]): Question => ({ hall, gates, ask: () => ask(hall), inTurn: true });

/** What the client knows of purchases may be out of date: others were counted meanwhile, or the limits begin anew. */
function askAgain(): void {
  for (const shop of Object.keys(ShopData.instance.shopLists)) ask(Number(shop));
}

/** The higher group stands first; within one, goods stand as everywhere. */
const byGroup = (a: { group: number }, b: { group: number }): number => b.group - a.group;

/** The shop, and what all sales share. */
export const shop = feature({
  windows: { [UI_ID_SHOP]: { view: () => new views.ShopModule(), gate: Functions.shop } },
  // The shop opens in the first town without a word: there its button calls until the player has looked.
  buttons: { [Buttons.shop]: { way: `1,${UI_ID_SHOP},0`, note: () => RoleData.instance.dungeonId <= STAGES } },
  shopLists: {
    1: (goods, group) => goods.filter((row) => row.group === 1 || row.group === group).sort(byGroup),
    // The opening sale has new goods each day.
    [Halls.openingSale]: (goods, day) => goods.filter(({ group }) => group === (day || RoleData.instance.serverDay)),
  },
  controllers: () => [ShopController.instance],
  firstLook: [
    // Events whose red dots tell what the player can pay.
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
