/*
 * Binds the events of the mystery shop to their server requests and stores the replies in
 * ShenMiShopData. Raising a counter there is what makes the open panels redraw, so the data has to
 * be written first.
 */
import { Attempts } from '../../config/attempts';
import { UI_ID_SHENMISHOP } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { VipData } from '../vip/VipData';
import { ShenMiShopData } from './ShenMiShopData';
import { ShenMiRole1Event, ShenMiRoleEvent, ShenMiShopEvent } from './ShenMiShopEvents';

const ShenMiShopCommand = command(ShenMiShopEvent, RmList.WAR_SHENMISHOP, {
  reply() {
    // Comes before the counters, since their listeners read hasRefresh, which depends on the
    // remaining attempts.
    VipData.instance.deleteOnece(Attempts.mysteryShop);
    ShenMiShopData.instance.update++;
    ShenMiShopData.instance.refreshed++;
  },
});

const ShenMiRoleCommand = command(ShenMiRoleEvent, RmList.WAR_SHOPROLEREWARD, {
  body: ({ id: clientParam }) => ({ clientParam }),
  reply(heroes) {
    if (!Array.isArray(heroes)) return;
    const shop = ShenMiShopData.instance;
    // Just adds up; showFeatured wraps the sum at the hero's limit.
    shop.roleNum += heroes.length;
    tellFeatures('showHeroes', heroes);
    shop.roleupdate++;
  },
});

const ShenMiRole1Command = command(ShenMiRole1Event, RmList.WAR_SHOPROLECHAX, {
  reply(featured) {
    if (!featured) return;
    const { id: heroId, num: roleNum, updateTime } = featured;
    const shop = ShenMiShopData.instance;
    // Replaces the locally added count with the server's own.
    assign(shop, { heroId, roleNum, updateTime });
    shop.roleupdate++;
  },
});

export const ShenMiShopController = controller(
  UI_ID_SHENMISHOP,
  ShenMiShopCommand,
  ShenMiRoleCommand,
  ShenMiRole1Command,
);
