import { CORE } from '../core/constants';
import { feature } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { RoleData } from '../player/RoleData';
import { ShopController } from './ShopCommands';
import { ShopData } from './ShopData';
import { ActivityPayEvent } from './ShopEvents';
import { VipData } from './VipData';

export const shop = feature({
  controllers: () => [ShopController.instance],
  resources: {
    ploy_res({ itemId, number }) {
      const data = ShopData.instance;
      data.value = number;
      if (itemId === 17) data.ploy_res1 = number;
    },
    vip_exp({ itemId, number }) {
      RoleData.instance.vip = itemId;
      VipData.instance.vipExp = number;
    },
  },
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
