import { event, push } from '../core/mvc/events';

/**
 * Orders goods that cost money. `rechargeCoins` is 0 for money and 2 for star coins. If it is missing, the player is
 * asked.
 */
export class ActivityPayEvent extends event<{ shopId: number; goodsId: number; rechargeCoins?: number }>(
  'ActivityPayEvent',
) {}

/** The server has booked a payment. */
export class PayChangeEvent extends push<{ goodsId?: number; map?: { goodsId: number } }>('core.PayChangeEvent') {}

/** The player has read that a payment was booked. */
export class PaySureEvent extends event('PaySureEvent') {}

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
