import { event, push } from '../core/mvc/events';

/** Orders goods that cost money. `rechargeCoins`: 0 pays money, 2 star coins; if left out the player is asked. */
export class ActivityPayEvent extends event<{ shopId: number; goodsId: number; rechargeCoins?: number }>(
  'ActivityPayEvent',
) {}

/** A payment has come. */
export class PayChangeEvent extends push<{ goodsId?: number; map?: { goodsId: number } }>('core.PayChangeEvent') {}

/** The player knows of it. */
export class PaySureEvent extends event('PaySureEvent') {}

/** Asks what a shop sells, and how much of it was bought. */
export class ShopInfoEvent extends event<{ id: number }>('core.ShopInfoEvent') {}

/** Buys goods for what lies in the bag. They may be seen on their way there, or be shown. */
export class ShopExchangeInfoEvent extends event<{
  shopId: number;
  goodsId: number;
  num: number;
  gain?: 'flies' | 'shown';
}>('core.ShopExchangeInfoEvent') {}

/** Asks the pedlar for other goods. */
export class ShopUpdateInfoEvent extends event<{ id: number }>('core.ShopUpdateInfoEvent') {}
