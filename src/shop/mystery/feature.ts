/*
 * Registers the mystery shop with the rest of the game: its window, its icon, the filters for its
 * lists and the reactions to news. News only raises counters in ShenMiShopData, and panels that
 * watch them ask for fresh goods.
 */
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { UI_ID_SHENMISHOP, UI_ID_SHOP } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { signOf } from '../../core/ui/places';
import { visit } from '../../widgets/visit';
import { ShopInfoEvent } from '../ShopEvents';
import { ShenMiShopController } from './ShenMiShopCommands';
import { ShenMiShopData, TABS } from './ShenMiShopData';

const views = later(() => import('./ShenMiShopModule'));

/**
 * A function, so the data is only fetched when a callback runs and not while this module loads.
 */
const state = () => ShenMiShopData.instance;

/** The mystery shop, where everything costs dragon coins. */
export const mysteryShop = feature({
  windows: { [UI_ID_SHENMISHOP]: { view: () => new views.ShenMiShopModule() } },
  controllers: [ShenMiShopController],
  topIcons: {
    '1.19': {
      sign: () =>
        signOf(
          isOpen(Functions.mysteryShop),
          [TABS.cabinet, TABS.treasures, TABS.heroes].some((tab) => state().noteOf(tab)),
        ),
      // Opens the tab that matters most at the moment: heroes if `getBol1` holds, else treasures
      // if `getBol` does, else the curiosities.
      way() {
        const tab = state().getBol1() ? TABS.heroes : state().getBol() ? TABS.treasures : TABS.curiosities;
        visit(`1,${UI_ID_SHENMISHOP},${tab}`);
      },
      gate: Functions.mysteryShop,
    },
  },
  shopLists: {
    // The cabinet sells the group kept in ShenMiShopData, while the curiosities go by the `today`
    // that is passed in.
    [Halls.cabinet]: (goods) => goods.filter(({ group }) => group === state().groupId),
    [Halls.curiosities]: (goods, today) => goods.filter(({ group }) => group === today),
    [Halls.treasures]: (goods) => state().getList(goods),
  },
  halls: {
    [Halls.treasures]: { told: () => state().shoPupdate++ },
    [Halls.mysteryHeroes]: { told: () => state().roleupdate1++ },
  },
  attempts: { [Attempts.mysteryShop]: { gate: Functions.mysteryShop, told: () => state().update++ } },
  firstLook: [
    {
      gates: [Functions.mysteryShop],
      ask: () => MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Halls.curiosities })),
    },
  ],
});
