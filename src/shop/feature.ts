import { VipDefinition } from '../config/tables/VipDefinition';
import { CORE } from '../core/constants';
import { feature, tellFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { ErrorCode } from '../core/text/ErrorCode';
import { RoleData } from '../player/RoleData';
import { ShopController } from './ShopCommands';
import { ShopData } from './ShopData';
import { ActivityPayEvent } from './ShopEvents';
import { VipData } from './VipData';

const BOUGHT = 100155;
/** Behind it there is no level to reach. */
const LAST_VIP = 15;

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
      const data = VipData.instance;
      data.vipExp = number;
      if (!data.Vip) return;
      Object.assign(data.Vip, { level: itemId, exp: number });
      if (itemId < LAST_VIP) data.Vip.next_level = VipDefinition.instance.getVo(itemId + 1).next_level;
      data.update++;
    },
  },
  callbacks: {
    /** The channel allows the purchase that waits, or forbids it. */
    buyItem(allowed: unknown = true) {
      const data = ShopData.instance;
      if (!allowed || !data.buyId) return;
      MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent(data.buyType, data.buyId));
      data.buyId = 0;
      if (Main.is_ELO) tellFeatures('alert', ErrorCode.getCode(BOUGHT)!, () => {}, false);
    },
  },
});
