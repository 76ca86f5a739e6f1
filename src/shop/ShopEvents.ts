import { event } from '../core/mvc/events';

/** Asks for the goods of a shop, and for how many of them the player has bought. */
export class ShopInfoEvent extends event<{ id: number }>('core.ShopInfoEvent') {}

/** Buys goods for things that the player has. With `gain`, the goods fly to the bag or are shown in a popup. */
export class ShopExchangeInfoEvent extends event<{
  shopId: number;
  goodsId: number;
  num: number;
  gain?: 'flies' | 'shown';
}>('core.ShopExchangeInfoEvent') {}

/** Asks the pedlar for new goods. */
export class ShopUpdateInfoEvent extends event<{ id: number }>('core.ShopUpdateInfoEvent') {}
