import { UI_ID_SHOP } from '../core/constants';
import { command } from '../core/mvc/command';
import { controller } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { HongDianData } from '../core/redDots/HongDianData';
import { ShopData, type ShopReply } from './ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from './ShopEvents';

export const ShopInfoCommand = command(RmList.WAR_SHOP, {
  body: ({ id: shopId }: ShopInfoEvent) => ({ shopId }),
  reply(shop: ShopReply | undefined) {
    if (!shop) return;
    ShopData.instance.fill(shop);
    HongDianData.instance.update++;
  },
});

export const ShopExchangeInfoCommand = command(RmList.WAR_SHOPEXCHANGE, {
  body: ({ shopId, goodsId, num }: ShopExchangeInfoEvent) => ({ shopId, goodsId, num }),
  reply(_, { shopId, goodsId, num }) {
    HongDianData.instance.update++;
    ShopData.instance.count(shopId, goodsId, num);
  },
});

export const ShopController = controller(
  UI_ID_SHOP,
  [ShopInfoEvent, ShopInfoCommand],
  [ShopExchangeInfoEvent, ShopExchangeInfoCommand],
);
