import { CORE } from '../core/constants';
import { feature } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { ShopData } from './ShopData';
import { ActivityPayEvent } from './ShopEvents';

export const shop = feature({
  callbacks: {
    /** The channel allows the purchase that waits, or forbids it. */
    buyItem(allowed: unknown = true) {
      const data = ShopData.instance;
      if (!allowed || !data.buyId) return;
      MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent(data.buyType, data.buyId));
      data.buyId = 0;
    },
  },
});
