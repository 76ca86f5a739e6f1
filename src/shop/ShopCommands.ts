/*
 * Turns three shop events into server requests and writes the answers into ShopData, whose
 * counters tell the shop window to redraw. Information about a shop replaces its goods, an
 * exchange only adjusts the bought count on this side, and a refresh replaces the pedlar's goods.
 */
import { Attempts } from '../config/attempts';
import { getRewards } from '../config/formats/rewards';
import { Halls } from '../config/halls';
import { fly } from '../config/showGain';
import { EffectUtil } from '../core/anim/EffectUtil';
import { flyRewards } from '../core/anim/flyRewards';
import { Common } from '../core/Common';
import { UI_ID_SHOP } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { command } from '../core/mvc/command';
import { controller } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { getConfig } from '../core/startup/config';
import { ShopData } from './ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent, ShopUpdateInfoEvent } from './ShopEvents';
import { ShopDefinition } from './tables';
import { VipData } from './vip/VipData';

const ShopInfoCommand = command(ShopInfoEvent, RmList.WAR_SHOP, {
  body: ({ id: shopId }) => ({ shopId }),
  reply(shop) {
    if (!shop) return;
    if (getConfig('showLog')) console.log('商店信息 ', shop.shopId, shop);
    ShopData.instance.setShop(shop);
  },
  inTurn: true,
});

const ShopExchangeInfoCommand = command(ShopExchangeInfoEvent, RmList.WAR_SHOPEXCHANGE, {
  body: ({ shopId, goodsId, num }) => ({ shopId, goodsId, num }),
  // An explicit `gain` goes before the effects of particular shops. Only the curiosities show what
  // the server returned; the other branches show the reward from the goods' own row.
  reply(gained, { shopId, goodsId, num, gain }) {
    const { reward } = ShopDefinition.instance.getVo(goodsId);
    if (gain === 'shown') tellFeatures('showRewards', reward);
    else if (gain === 'flies') fly(reward);
    else if (shopId === Halls.treasures) flyRewards(getRewards(reward));
    else if (shopId === Halls.curiosities && gained) {
      tellFeatures('showRewards', gained);
      EffectUtil.showEft('equipup_mc', Common.instance.stageWidth / 2, 470);
    }
    ShopData.instance.count(shopId, goodsId, num);
  },
});

const ShopUpdateInfoCommand = command(ShopUpdateInfoEvent, RmList.WAR_SHOPUPDATE, {
  body: ({ id: shopId }) => ({ shopId }),
  reply(goods, { id }) {
    if (!goods) return;
    const shop = ShopData.instance;
    // Exchanges beyond the allowance leave the count at the cap, so the number of free ones left
    // stops at 0. With 3 allowed, 2 becomes 3, and 3 stays 3.
    shop.resetNum1 = Math.min(shop.resetNum1 + 1, VipData.instance.getTimesBuy(Attempts.pedlar));
    shop.roll(id, goods);
  },
});

export const ShopController = controller(UI_ID_SHOP, ShopInfoCommand, ShopExchangeInfoCommand, ShopUpdateInfoCommand);
